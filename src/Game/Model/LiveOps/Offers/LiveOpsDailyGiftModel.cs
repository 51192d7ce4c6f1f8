using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>A gift in steps, one a day.</summary>
public sealed partial class LiveOpsDailyGiftModel
{
    public string? Id { get; set; }

    [JsonProperty("NR")] public int NextRewardStep { get; set; }

    [JsonProperty("O")] public bool NextRewardStepAutoOpened { get; set; }

    [JsonProperty("LR")] public int LastRewardClaimedTimeStep { get; set; }

    /// <summary>The next step of gifts that were left, by id: a clock that is set back may lead into one again.</summary>
    [JsonProperty("P")] public Dictionary<string, int>? PastRewardSteps { get; set; }

    /// <summary>Starts of gifts that begin when the player unlocks them, by kind.</summary>
    [JsonProperty("F")] public Dictionary<string, string>? FeatureUnlockedStartTime { get; set; }
}
