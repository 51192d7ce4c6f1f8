using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>A card that pays a reward every day for as long as it runs.</summary>
public sealed partial class DailyCardModel : SimpleInventoryItem
{
    [JsonProperty("CFI"), AlwaysWrite] public bool CollectFirstRewardImmediately { get; set; } = true;

    [JsonProperty("S")] public long StartTime { get; set; }

    /// <summary>0 for a card never bought.</summary>
    [JsonProperty("E")] public long EndTime { get; set; }

    /// <summary>Days left to collect on cards saved before they had an end.</summary>
    [JsonProperty("NL")] public int NumberLeftToCollect { get; set; }

    [JsonProperty("C")] public long LastCollectedTime { get; set; }
}
