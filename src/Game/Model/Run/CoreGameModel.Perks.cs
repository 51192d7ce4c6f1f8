using Drovane.Data;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    /// <summary>In the order they were gained. A perk may be there several times.</summary>
    public List<string> Perks { get; set; } = [];

    public string? StartingPerk { get; set; }

    public bool IsStartingPerksPicked { get; set; }

    public bool CanCollectStartPerk { get; set; }

    /// <summary>Part of the saved format; nothing counts it.</summary>
    public int StartPerkCollected { get; set; }

    public List<string> EventStartPerks { get; set; } = [];

    /// <summary>The offer on screen. Saved with its result, so that a restart draws no better one.</summary>
    public List<PerkIdProbabilities>? CurrentPerkMachinePerks { get; set; }

    public int[] CurrentPerkMachineResults { get; set; } = new int[3];

    public int PerksPickedInRunCount { get; set; }

    [JsonProperty("RU")] public int PaidRerollsUsed { get; set; }

    [JsonProperty("FRU")] public int FreeRerollsUsed { get; set; }

    public int FreeRollsAvailableCount { get; set; }

    public bool IsPerkRerollAllowed { get; set; }

    /// <summary>The next hero of the team may draw for what the last one lost.</summary>
    public string? RemovedHeroSuperPerkId { get; set; }

    public string? AngelPerkId { get; set; }

    public string? GambitGoodPerkId { get; set; }

    public string? GambitBadPerkId { get; set; }

    public bool AnnouncerPerkUsed { get; set; }
}
