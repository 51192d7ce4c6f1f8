using Drovane.Kit;
using Drovane.Run.Abilities;
using Drovane.Run.Weapons;

namespace Drovane.Run.Combat;

// A way to play for trying out: no shots, but dashing through enemies hurts them.
public partial class DrovaneCharacter
{
    private const float DashAftermath = 0.1f;
    private const float DashHitRest = 0.2f;

    private bool _isProtoDamageModel;
    private bool _isProtoDamageModel2;

    /// <summary>From the next room on the hero dashes where he goes.</summary>
    public static bool IsProtoMode { get; set; }

    /// <summary>From the next room on the hero dashes where the player aims.</summary>
    public static bool IsProtoMode2 { get; set; }

    private bool IsDashing => Movement.Current == MovementState.Dashing
        || (FindAbility<DashAbility>() is { } dash && Time.Now < dash.DashEndTime + DashAftermath);

    /// <summary>Dashes where it goes.</summary>
    public void EnableProtoMode() => PlayByDashing(isAimed: false);

    /// <summary>Dashes where the player aims.</summary>
    public void EnableProtoMode2() => PlayByDashing(isAimed: true);

    /// <summary>Its dash kills whom it touches.</summary>
    public void EnableProtoDamageModel()
    {
        HurtByTouching();
        _isProtoDamageModel = true;
    }

    /// <summary>Its dash hurts like its shots would.</summary>
    public void EnableProtoDamageModel2()
    {
        HurtByTouching();
        _isProtoDamageModel2 = true;
    }

    private void TryOutDashing()
    {
        if (Maybe.EnvironmentConfigurationManager is not { ActiveConfiguration.DebugMenu: true })
            return;

        if (IsProtoMode)
            EnableProtoMode();
        if (IsProtoMode2)
            EnableProtoMode2();
    }

    private void PlayByDashing(bool isAimed)
    {
        if (FindAbility<DashAbility>() is { } dash)
        {
            dash.Enabled = true;
        }
        else
        {
            Object.Add(new CharacterDash());
            RefreshAbilities();
        }
        RunHud.Current.ActivateProto(isAimed);
        EnableProtoDamageModel2();
        FindAbility<CharacterAutoAimShoot>()?.SetAutoShoot(false);
    }

    private void HurtByTouching()
    {
        var touch = Get<DamageOnTouch>() ?? Object.Add<DrovaneDamageOnTouch>();
        if (touch is not DrovaneDamageOnTouch own)
            return;

        own.DamageCaused = ProjectileBaseDamage;
        own.IsDamageOnlyOnEnter = true;
        own.InvincibilityDuration = DashHitRest;
        own.TargetLayerMask = DrovaneLayerManager.HostileTargetLayerMask(this);
    }

    private void ApplyDashAttack(ref DamageTakenEvent hit)
    {
        if (!hit.IsContact || hit.Attacker is not { } attacker)
            return;

        var isDeadly = _isProtoDamageModel || attacker._isProtoDamageModel;
        if (!isDeadly && !_isProtoDamageModel2 && !attacker._isProtoDamageModel2)
            return;

        if ((IsPlayer && IsDashing) || (IsEnemy && !attacker.IsDashing))
            hit.Damage = 0;
        else if (IsEnemy && isDeadly)
            _isInstaDeath = true;
    }
}
