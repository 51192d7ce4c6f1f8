using Drovane.Model.Inventories;

namespace Drovane.Data;

public sealed partial class GameData
{
    private const string BadPlates = "B";

    /// <summary>
    /// The perks that may be offered now, with their weights; 0 or less keeps one in the pool without a chance.
    /// </summary>
    /// <param name="worldId">Opens perks and may weigh them differently.</param>
    /// <param name="currentPerks">The perks held, one entry for each copy.</param>
    /// <param name="perksInventoryModel">Perks the player owns; some are offered only to owners.</param>
    /// <param name="inBuckets">Null for all buckets.</param>
    /// <param name="gambitBucket">Null for all but the bad plates, which only the Twins serve.</param>
    /// <param name="superPerkBonus">Added to the weight of super perks.</param>
    public List<PerkIdProbabilities> GetPerkPool(int worldId, List<string> currentPerks, bool restrictToAngelPerks,
        bool restrictToLevelUpPerks, PerksInventoryModel? perksInventoryModel, string[]? inBuckets, string? gambitBucket,
            int superPerkBonus)
    {
        List<PerkIdProbabilities> pool = [];
        // PERF: drawn in the middle of an arena match, too.
        var heldTags = currentPerks.Select(held => FindProbabilities(held)?.Tag).ToHashSet();
        foreach (var perk in Perks)
        {
            if (perk.Devil || perk.UnlockedAtWorld > worldId
                || (inBuckets is not null && !inBuckets.Contains(perk.Bucket))
                || (gambitBucket is null ? perk.GambitBucket == BadPlates : perk.GambitBucket != gambitBucket)
                || (restrictToAngelPerks && !perk.Angel) || (restrictToLevelUpPerks && !perk.LevelUp)
                || (perk.InventoryLocked && perksInventoryModel?.HasItem(perk.Id) != true)
                || !CanTakePerk(perk, currentPerks))
                continue;

            var weight = GetPerkWeight(perk.Id, worldId, heldTags);
            pool.Add(new PerkIdProbabilities(perk.Id, weight > 0 && perk.Type == "Super" ? weight + superPerkBonus : weight));
        }
        return pool;
    }

    /// <summary>What the devil offers: everything of his own but what these heroes can do anyway.</summary>
    public List<PerkIdProbabilities> GetDevilPerks(int worldId, IEnumerable<string?> heroIds)
    {
        var ownPerks = heroIds.Select(GetHeroPerk).ToHashSet();
        return Perks
            .Where(perk => perk.Devil && !ownPerks.Contains(perk.Id)
                && !(perk.Id.StartsWith("Super", StringComparison.Ordinal) && perk.Type == "Hero perk"))
            .Select(perk => new PerkIdProbabilities(perk.Id, Math.Max(1, GetPerkWeight(perk.Id, worldId, []))))
            .ToList();
    }

    private string GetHeroPerk(string? id) => GetCharacter(id)?.Perk ?? "";

    private int GetPerkWeight(string perkId, int worldId, HashSet<string?> heldTags)
    {
        if (FindProbabilities(perkId) is not { } row)
            return 1;

        if (!row.WorldWeights.TryGetValue(worldId, out var weight) && !row.WorldWeights.TryGetValue(0, out weight))
            weight = 1;
        return weight > 0 && row.Tag != "" && heldTags.Contains(row.Tag) ? row.TaggedWeight : weight;
    }

    private PerksProbabilitiesData? FindProbabilities(string perkId)
    {
        foreach (var row in PerksProbabilities)
            if (row.Id == perkId)
                return row;

        return null;
    }
}
