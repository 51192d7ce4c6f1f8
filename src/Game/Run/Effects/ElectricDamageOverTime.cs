namespace Drovane.Run.Effects;

/// <summary>Electricity: each tick may stun.</summary>
public sealed class ElectricDamageOverTime : DamageOverTime
{
    public ShockProperties ShockProperties { get; set; }

    protected override void ApplyDamage()
    {
        base.ApplyDamage();
        if (!Carrier.IsStunned && Rng.Range(0, 10000) < ShockProperties.StunChance)
            Carrier.Stun(ShockProperties.StunDuration);
    }
}
