namespace Drovane.Run.Effects;

/// <summary>Electricity: each tick may stun.</summary>
public partial class ElectricDamageOverTime : DamageOverTime
{
    public ShockProperties ShockProperties { get; set; }
}
