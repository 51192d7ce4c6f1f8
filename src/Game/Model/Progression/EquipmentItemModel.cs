namespace Drovane.Model.Progression;

/// <summary>A piece of equipment the player owns.</summary>
public sealed partial class EquipmentItemModel(int uid, string id, int rarity)
{
    /// <summary>Tells this piece from others with the same id; 1 or more.</summary>
    public int Uid { get; set; } = uid;

    public string Id { get; set; } = id;

    public int Rarity { get; set; } = rarity;

    [AlwaysWrite] public int Level { get; set; } = 1;
}
