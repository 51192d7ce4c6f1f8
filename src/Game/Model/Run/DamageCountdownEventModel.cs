namespace Drovane.Model.Run;

/// <summary>Damage dealt and chips won in a damage event.</summary>
public sealed partial class DamageCountdownEventModel
{
    public long DamageDealt { get; set; }

    public int LastReachedTriggerLevel { get; set; }

    public int DamageChips { get; set; }
}
