using Drovane.Kit;
using Drovane.Model.Run;
using Drovane.Run.Effects;
using Drovane.Run.Weapons;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

// Defence: resistance, and perks that keep a hit off.
public partial class DrovaneCharacter
{
    private const float StompSpeed = 0.01f;
    private const float StompRest = 0.1f;

    private double _coldbloodEnd;

    /// <summary>Takes shots before they hurt. Others may lend it one.</summary>
    public ICharacterShield? CharacterShield { get; set; }

    public bool IsColdbloodStarted { get; private set; }

    public bool IsColdbloodFrozen => Time.Now < _coldbloodEnd;

    /// <summary>The weaker it is, the less hurts it.</summary>
    public int GetAdaptiveDamageReductionPercent() =>
        GetPercentage(ModifierTypes.AdaptiveDamageReduction).ApplyPercentage((int)(MissingHealth * 10000f));

    public int GetAdditionalDodgeChance(float health) => Perks.IsAdrenalinePerk && Health is { MaximumHealth: > 0 } own
        ? (int)((own.MaximumHealth - health) * Perks.AdrenalinePerkMaxPercentagePoints / own.MaximumHealth)
        : 0;

    private void Defend(ref DamageTakenEvent hit, Vector2 direction)
    {
        if (Perks.IsBlastSuitPerk && hit.IsExplosion)
            hit.Damage += hit.Damage.ApplyPercentage(Perks.BlastSuitPercentage);
        if (Perks.IsTurtlePerk && Movement.Current == MovementState.Idle)
            hit.Damage += hit.Damage.ApplyPercentage(Perks.TurtlePercentage);
        if (IsHero && !hit.IsResisted && (hit.Attacker is not null || _isDamageReducedForInstigators))
            hit.Damage = Math.Max(hit.Damage, MinimumDamage.Value);
        if (hit.Projectile is { } projectile && CharacterShield is { Enabled: true } shield)
        {
            var damage = shield.ApplyShield(projectile, hit.Damage, direction);
            hit.IsShieldBlocked = hit.IsNoHit = damage == 0 && hit.Damage != 0;
            hit.Damage = damage;
        }
        if (!IsHero)
            return;

        if (Perks.IsAerialProtectionPerk && !Controller.State.IsGrounded)
            Reduce(ref hit, Perks.AerialProtectionDamageReductionPercentage);
        if (Perks.IsRampagePerk)
            Reduce(ref hit, Perks.RampageDamageReductionIncreasePercent);
        if (Skills.RampageDuration > 0f)
            Reduce(ref hit, Skills.Values.RampageDamageReductionIncreasePercent);
        if (IsHarmless(hit))
            (hit.Damage, hit.IsNoHit) = (0, true);
    }

    // A reduction leaves at least 1, and never makes something of nothing.
    private static void Reduce(ref DamageTakenEvent hit, int percentage)
    {
        if (hit.Damage > 0)
            hit.Damage = Math.Max(hit.Damage - hit.Damage.ApplyPercentage(percentage), 1);
    }

    private bool IsHarmless(in DamageTakenEvent hit)
    {
        if (!hit.IsContact)
            return Perks.IsJuggernautPerk && hit.Projectile is { } projectile && IsHitFromBelow(projectile);

        var attacker = hit.Attacker!;
        return (attacker.IsStunned && IsTouching(attacker))
            || Perks.AcroCircus is { IsActive: true }
            || (Perks.IsJuggernautPerk && (attacker.Condition.Current == CharacterCondition.Dead || IsJuggernautCollision(attacker)));
    }

    /// <summary>Before a touch hurts: whoever comes down on an enemy stomps it.</summary>
    private void OnPreHit(SceneObject? instigator)
    {
        if (!IsPlayer || !Perks.IsJuggernautPerk || _juggernautCooldown > 0f
            || instigator?.Get<DrovaneCharacter>() is not { } enemy || !IsJuggernautCollision(enemy))
            return;

        _jump?.ResetJumps();
        _juggernautCooldown = StompRest;
        enemy.SufferFrom(enemy.IsBoss ? Perks.JuggernautDamageBoss : Perks.JuggernautDamageMob);
        enemy.Get<DamageOnTouch>()?.ApplyKnockback(
            Controller, KnockbackDirections.BasedOnOwnerPosition, KnockbackStyles.SetForce, new(0f, Perks.JuggernautKnockbackForce));
    }

    private bool IsJuggernautCollision(DrovaneCharacter enemy) => Controller.Planned.Y < -StompSpeed && IsTouching(enemy);

    private bool IsTouching(DrovaneCharacter other) => Controller.Bounds.Meets(other.Controller.Bounds);

    // Where its way crosses the height of the feet.
    private bool IsHitFromBelow(DrovaneProjectile projectile)
    {
        var direction = projectile.Direction;
        if (direction.Y < StompSpeed)
            return false;

        var bounds = Controller.Bounds;
        var x = projectile.Position.X - (projectile.Position.Y - bounds.Bottom) * (direction.X / direction.Y);
        return x > bounds.Left && x < bounds.Right;
    }

    private bool HandleCarbonizeLowHealth(DrovaneCharacter attacker, int health) =>
        attacker.Perks.IsCarbonizePerk && attacker.Perks.CarbonizeMinHealthPercentage >= ToShare(health);

    // Once in its life, when it is weak enough. The dead don't freeze any more, or every kill would count as one under ice.
    private void HandleColdbloodStatus(DrovaneCharacter attacker)
    {
        if (IsColdbloodStarted || Health is not { CurrentHealth: > 0 } health
            || health.CurrentHealth > attacker.Perks.ColdbloodHpThreshold * health.MaximumHealth
            || (!IsMatchOn && DrovaneLevelManager.Instance is not { TotalEnemies: > 0 })
            || IsShruggingOff)
            return;

        var seconds = IsBoss ? attacker.Perks.ColdbloodDurationBoss : attacker.Perks.ColdbloodDurationNormalEnemy;
        (IsColdbloodStarted, _coldbloodEnd) = (true, Time.Now + seconds);
        var freeze = new FreezeOverTimeProperties(seconds, 0);
        _ice?.FreezeSelf(this, freeze, freeze);
    }
}
