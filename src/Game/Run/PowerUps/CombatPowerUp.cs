using Drovane.Run.Combat;

namespace Drovane.Run.PowerUps;

/// <summary>The hero shoots harder and faster.</summary>
public sealed class CombatPowerUp : BasePowerUp
{
    private Animator? _animator;

    [Authored("More damage, in hundredths of a percent.")] public int DamageIncreasePercent { get; init; }

    [Authored("More shots, likewise.")] public int AttackSpeedIncreasePercent { get; init; }

    [Authored("For its last seconds the animator is told Expire.")] public float ExpirationAnimationTime { get; init; } = 2f;

    public override void Activate(DrovaneCharacter owner, float duration)
    {
        base.Activate(owner, duration);
        owner.PowerUps.StartPowerUp(PowerUpModifierType.ProjectileDamage, duration, DamageIncreasePercent);
        owner.PowerUps.StartPowerUp(PowerUpModifierType.AttackSpeed, duration, AttackSpeedIncreasePercent);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _animator = GetBelow<Animator>(inactive: true);
    }

    protected override void OnUpdate(float seconds)
    {
        _animator?.SetBool("Expire", SecondsLeft <= ExpirationAnimationTime);
        base.OnUpdate(seconds);
    }
}
