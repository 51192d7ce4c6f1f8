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

    /// <summary>What the favourites of the moment bring to an event, once a run.</summary>
    public bool AreBuffsGiven { get; set; }

    /// <summary>Part of the saved format; nothing counts it.</summary>
    public int StartPerkCollected { get; set; }

    public List<string> EventStartPerks { get; set; } = [];

    /// <summary>The offer on screen. Saved with its result, so that a restart draws no better one.</summary>
    public List<PerkIdProbabilities>? CurrentPerkMachinePerks { get; set; }

    public int[] CurrentPerkMachineResults { get; set; } = new int[3];

    /// <summary>That offer is the Night Manager's, which costs health: no other choice may serve it.</summary>
    public bool IsDevilOfferOpen { get; set; }

    public int PerksPickedInRunCount { get; set; }

    /// <summary>Those from before this room, or chosen for its event: they make the pet stronger.</summary>
    public int PerksKnownToPet { get; set; }

    [JsonProperty("RU")] public int PaidRerollsUsed { get; set; }

    [JsonProperty("FRU")] public int FreeRerollsUsed { get; set; }

    /// <summary>The player knows that other perks now cost what he owns, not tokens.</summary>
    [JsonIgnore] public bool HasPaidReroll { get; set; }

    public int FreeRollsAvailableCount { get; set; }

    public bool IsPerkRerollAllowed { get; set; }

    /// <summary>The next hero of the team may draw for what the last one lost.</summary>
    public string? RemovedHeroSuperPerkId { get; set; }

    public string? AngelPerkId { get; set; }

    public string? GambitGoodPerkId { get; set; }

    public string? GambitBadPerkId { get; set; }

    public bool AnnouncerPerkUsed { get; set; }

    /// <summary>The scene has switched the hero's perks on. False after a restart, so that it does so again.</summary>
    [JsonIgnore] public bool IsPerksLoaded { get; set; }

    [JsonIgnore] public bool IsPetPerksLoaded { get; set; }

    [JsonIgnore] public bool IsFreePerkRollAvailable => FreeRollsAvailableCount > 0;

    /// <summary>Perks still to be chosen before the run, in events that begin with several.</summary>
    [JsonIgnore]
    public int EventStartManyPerkNumber => PlayedEvent is { } row ? row.NumberStartingPerks - (EventStartPerks?.Count ?? 0) : 0;

    /// <summary>The next hero of the team may draw for the super perk that the last one lost.</summary>
    [JsonIgnore] public bool GivePityRollToTeamMember => !string.IsNullOrEmpty(RemovedHeroSuperPerkId);

    /// <summary>A perk that belongs to some hero.</summary>
    public string? GetRoguePerk()
    {
        var perks = S.GameData.Characters.Select(hero => hero.Perk).Where(perk => perk != "").ToList();
        return perks.Count == 0 ? null : perks[Random.Next(perks.Count)];
    }

    public void DrawAngelPerk() => AngelPerkId = GetRandomWeightedPerk(S.GameData.GetUnlockedPerks(S.PlayerModel.GetWorldForPerks(), Perks,
        restrictToAngelPerks: true, restrictToLevelUpPerks: false, S.PlayerModel.PerksInventory, null, null)).Id;

    /// <summary>Draws by weight; the first when nothing weighs anything. Of an empty list, an entry without an id.</summary>
    public PerkIdProbabilities GetRandomWeightedPerk(List<PerkIdProbabilities>? perks)
    {
        if (perks is not [var first, ..])
            return default;

        var total = perks.Sum(perk => Math.Max(perk.Weight, 0));
        if (total == 0)
            return first;

        var roll = Random.Next(total);
        foreach (var perk in perks)
        {
            var weight = Math.Max(perk.Weight, 0);
            if (roll < weight)
                return perk;
            roll -= weight;
        }

        return first;
    }

    /// <summary>Several such perks pay more often: their rates add up.</summary>
    /// <param name="interval">The rate of the new one.</param>
    public void AddTreasureHunter(int interval)
    {
        IsTreasureHunterPerk = true;
        var rate = interval + (TreasureHunterInterval > 0 ? 10000 / TreasureHunterInterval : 0);
        TreasureHunterInterval = rate == 0 ? 0 : 10000 / rate;
    }

    public void UseFreePerkRoll() => FreeRollsAvailableCount--;

    public void TryEnablePerkReroll() => IsPerkRerollAllowed = true;

    public void ToggleAutoPerk() => AutoPerk = !AutoPerk;
}
