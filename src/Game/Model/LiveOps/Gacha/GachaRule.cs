using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>Changes the odds of all box rows with a tag.</summary>
public sealed class GachaRule(string tag, int chanceIncreasePercent, int weightIncreasePercent)
{
    public string Tag { get; } = tag;

    /// <summary>Percent of the row's own chance.</summary>
    public int ChanceIncreasePercent { get; } = chanceIncreasePercent;

    public int WeightIncreasePercent { get; } = weightIncreasePercent;

    /// <summary>With <see cref="NotAvailable"/>: the item that can't drop.</summary>
    [JsonProperty("R")] public string? Reward { get; set; }

    [JsonProperty("NA")] public bool NotAvailable { get; set; }

    /// <summary>The weight rises only for equipment the player owns.</summary>
    [JsonProperty("AIO")] public bool ApplyIfOwn { get; set; }

    public bool Matches(string rowTag) => rowTag != "" && rowTag.Equals(Tag, StringComparison.OrdinalIgnoreCase);

    public bool Excludes(string rowItem) => NotAvailable && !string.IsNullOrEmpty(Reward) && Reward == rowItem;
}
