using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Social;

/// <summary>Gifts from guild members.</summary>
public sealed partial class GuildGiftsModel
{
    /// <summary>What a pack of gifts for the whole guild costs in the store.</summary>
    public const decimal PackPrice = 14.99m;

    [JsonProperty("GFGSeason")] public int GiftForGuildSeason { get; set; }

    [JsonProperty("GFGLeft")] public int GiftForGuildMaxCollectLeftForPlayer { get; set; }

    public InventoryModel<GuildGiftModel> Gifts { get; set; } = new();
}

/// <summary>One gift and how long it can be collected.</summary>
public sealed partial class GuildGiftModel : IInventoryItem
{
    [JsonProperty("G")] public string? GuildId { get; set; }

    [JsonProperty("I")] public string Id { get; set; } = "";

    [JsonProperty("T")] public string? Type { get; set; }

    [JsonProperty("C")] public bool Collected { get; set; }

    [JsonProperty("E")] public long EndTime { get; set; }

    [JsonIgnore] public int Amount => 1;

    public void Add(int amountToAdd, bool canOverflowSoftLimit) { }

    public int Remove(int amountToRemove) => 0;
}
