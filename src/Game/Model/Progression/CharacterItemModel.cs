using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>A hero the player owns. There is only ever one of each.</summary>
public sealed partial class CharacterItemModel : IInventoryItem
{
    public const int MaxLevel = 100;
    public const int MaxStars = 10;
    public const int MaxStarsNormal = 5;

    public string Id { get; set; } = "";

    [AlwaysWrite] public int Level { get; set; } = 1;

    public int Stars { get; set; }

    [JsonProperty("ST")] public SkillTreeModel? SkillTreeModel { get; set; }

    /// <summary>When the hero was wounded in the tower; 0 for one that is well.</summary>
    [JsonProperty("TH")] public long TowerHealingStartTime { get; set; }

    /// <summary>Shards converted since the last super shard that came of it.</summary>
    [JsonProperty("NCS")] public int NumberConvertedShards { get; set; }

    public int Amount => 1;

    public void Add(int amountToAdd, bool canOverflowSoftLimit) { }

    public int Remove(int amountToRemove) => 0;
}
