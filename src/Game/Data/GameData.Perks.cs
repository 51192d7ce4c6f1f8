using System.Runtime.InteropServices;

namespace Drovane.Data;

public sealed partial class GameData
{
    public PerksData? GetPerk(string? id) => Find(Perks, id);

    public PerksData? GetPetPerk(string? id) => Find(PetPerks, id);

    /// <summary>Whether everything the perk directly asks for is held.</summary>
    public bool IsPerkDependenciesSatisfied(string id, List<string> currentPerks) =>
        GetPerk(id) is not { } perk || IsPerkDependenciesSatisfied(perk, currentPerks);

    /// <summary>Whether one more of the perk has a place beside those that are held.</summary>
    public bool CanTakePerk(string id, List<string> held) => GetPerk(id) is { } perk && CanTakePerk(perk, held);

    /// <summary>What must still be taken before the perk, in the order in which it can be taken.</summary>
    public List<string> GetPerkDependenciesNotYetSatisfied(string perkId, List<string> currentPerks)
    {
        List<string> added = [];
        AddPerkDependenciesRecursively(perkId, currentPerks, added);
        return added;
    }

    public void AddPerkDependenciesRecursively(string perkId, List<string> currentPerks, List<string> added) =>
        ResolvePerkDependenciesRecursively(Perks, perkId, currentPerks, added);

    public List<string> GetPetPerkDependenciesNotYetSatisfied(string perkId, List<string> currentPerks)
    {
        List<string> added = [];
        AddPetPerkDependenciesRecursively(perkId, currentPerks, added);
        return added;
    }

    public void AddPetPerkDependenciesRecursively(string perkId, List<string> currentPerks, List<string> added) =>
        ResolvePerkDependenciesRecursively(PetPerks, perkId, currentPerks, added);

    /// <summary>
    /// A perk needed by two others is listed for each of them. A perk that needs itself in the end is not followed again.
    /// </summary>
    public static void ResolvePerkDependenciesRecursively(
        List<PerksData> perks, string perkId, List<string> currentPerks, List<string> added) =>
        Resolve(perks, perkId, currentPerks, added, []);

    // These three are asked many times in a fight, so they make no garbage.
    private static bool CanTakePerk(PerksData perk, List<string> held) =>
        CollectionsMarshal.AsSpan(held).Count(perk.Id) < perk.MaxAmount && IsPerkDependenciesSatisfied(perk, held);

    private static bool IsPerkDependenciesSatisfied(PerksData perk, List<string> held)
    {
        foreach (var needed in perk.Dependencies)
            if (needed != "" && !held.Contains(needed))
                return false;

        return true;
    }

    private static PerksData? Find(List<PerksData> perks, string? id)
    {
        foreach (var perk in perks)
            if (perk.Id == id)
                return perk;

        return null;
    }

    private static void Resolve(List<PerksData> perks, string perkId, List<string> held, List<string> added, HashSet<string> path)
    {
        if (Find(perks, perkId) is not { } perk || !path.Add(perkId))
            return;

        foreach (var needed in perk.Dependencies)
        {
            if (needed == "" || held.Contains(needed) || path.Contains(needed))
                continue;

            Resolve(perks, needed, held, added, path);
            added.Add(needed);
        }
        path.Remove(perkId);
    }
}
