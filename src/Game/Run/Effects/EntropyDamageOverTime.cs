namespace Drovane.Run.Effects;

/// <summary>Entropy: each tick hurts those near its fighter too.</summary>
public partial class EntropyDamageOverTime : DamageOverTime;
