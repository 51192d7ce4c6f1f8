using Drovane.Run.Combat;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Effects;

// Shields that go up by themselves, and the one of the skill. Their times go on in the next room.
public sealed partial class PlayerShieldManager
{
    private bool _isWard;

    public bool IsSkillShieldActive => SkillShield.IsActive;

    public bool IsSkillShieldPaused => SkillShield.IsPaused;

    /// <summary>Seconds.</summary>
    public float SkillShieldRemainingLifetime
    {
        get => SkillShield.RemainingLifetime;
        set => SkillShield.RemainingLifetime = value;
    }

    public void StartSkillShield(float seconds) => Activate(SkillShield, seconds);

    public void StopSkillShield()
    {
        SkillShield.Deactivate();
        UpdateShields();
    }

    public void PauseSkillShield() => SkillShield.IsPaused = true;

    /// <summary>Its time runs on, and so does what was left of it in the room before.</summary>
    public void ResumeSkillShield()
    {
        SkillShield.IsPaused = false;
        if (!SkillShield.IsActive)
            Activate(SkillShield, SkillShield.RemainingLifetime);
    }

    public void AddSkillShieldLifetime(float seconds)
    {
        if (SkillShield.IsActive)
            SkillShield.RemainingLifetime += seconds;
    }

    /// <param name="seconds">How long the hero is cloaked each time.</param>
    /// <param name="rest">Seconds between two times.</param>
    public void InitStealthCloakShield(int seconds, int rest) => _stealthCloak = new ShieldRhythm(StealthCloakShield, seconds, rest,
        _stealthCloak?.UntilNextStart ?? (_owner?.OwnerRoomToRoomState?.StealthCloakTime ?? rest * 1000) / 1000f);

    /// <summary>Milliseconds until the cloak; below zero while the hero is cloaked. Null for a hero without one.</summary>
    public int? GetStealthCloakDurationToNextStart() =>
        _stealthCloak is { } cloak ? (int)MathF.Floor(cloak.UntilNextStart * 1000f) : null;

    /// <summary>The cloak becomes a ward that hurts whoever touches it.</summary>
    public void ActivateShieldWard(int mobDamage, int bossDamage, int seconds, int rest)
    {
        InitStealthCloakShield(seconds, rest);
        if (_isWard || Assets.Template("ShieldWard")?.Copy(StealthCloakShield.Object, Position) is not { } ward)
            return;

        _isWard = true;
        StealthCloakShield.Look.Destroy();
        (StealthCloakShield.Look, StealthCloakShield.ShieldType) = (ward, ShieldType.ShieldWard);
        Sides.Colour(ward, _owner!);
        ward.GetBelow<DamageOnTouch>(inactive: true)?.TargetLayerMask = DrovaneLayerManager.HostileTargetLayerMask(_owner);
        if (ward.GetBelow<DrovaneInstigator>(inactive: true) is { } instigator)
            (instigator.Character, instigator.DamageCalculator) = (_owner,
                target => (target & TargetTypes.Boss) != 0 ? bossDamage : mobDamage);
    }

    /// <summary>From now on, at once and then again and again.</summary>
    public void StartShieldGeneratorShield(int seconds, int rest) =>
        _generator = new ShieldRhythm(ShieldGeneratorShield, seconds, rest, 0f);
}
