namespace Drovane.DebugTools;

/// <summary>A state that a new player can be put into at once. Amounts are set, not added.</summary>
public class KickStartConfigItem
{
    public const int NoEquipment = -1;

    public string Name { get; init; } = "";
    public bool SkipAllTutorials { get; init; } = true;
    public int PlayerLevel { get; init; }
    public int Soft { get; init; }
    public int Hard { get; init; }
    public int EquipmentRarity { get; init; } = NoEquipment;
    public int EquipmentLevel { get; init; }
}
