using Drovane.Model.Run;
using Drovane.Run.Perks;

namespace Drovane.Screens.Run;

/// <summary>The perks of the run, as screens list them: burdens first.</summary>
public static class OwnedPerks
{
    private const string Cataclysm = "Cataclysm";

    public static List<PerkItemViewModel> List()
    {
        if (Maybe.PlayerModel?.CoreGameModel is not { } run)
            return [];

        var data = S.GameData;
        var ownPerk = data.GetCharacter(run.CharacterId)?.Perk;
        List<PerkItemViewModel> cells = [];
        if (run.Perks.Contains(Cataclysm) && PerksConverters.PerkNameExists(Cataclysm))
            cells.Add(new(Cataclysm) { IsNegativePerkModifier = true });
        foreach (var perkId in run.Perks.Where(static id => id != Cataclysm && PerksConverters.PerkNameExists(id)))
        {
            var isOthers = perkId != ownPerk && data.GetPerk(perkId) is { Type: "Hero perk" };
            var isSuper = isOthers && perkId.StartsWith("Super", StringComparison.Ordinal);
            cells.Add(new(perkId) { IsSuperHeroPerk = isSuper,
                IsHeroPerk = isOthers && !isSuper && data.Characters.Exists(hero => hero.Perk == perkId) });
        }
        // The skill follows the hero's own perk, which is the first of the run.
        var skillPlace = cells.Count(static cell => cell.IsNegativePerkModifier) + (string.IsNullOrEmpty(ownPerk) ? 0 : 1);
        if (skillPlace <= cells.Count
            && S.PlayerModel.CharactersModel.Get(run.CharacterId)?.SkillTreeModel?.GetSkillTaggedLatest() is { } skill)
            cells.Insert(skillPlace, new(skill));
        return SortPerkItemsWithTrialModifiers(cells, run);
    }

    /// <summary>What a trial burdens the run with leads the list, in the trial's order.</summary>
    public static List<PerkItemViewModel> SortPerkItemsWithTrialModifiers(List<PerkItemViewModel> cells, CoreGameModel run)
    {
        foreach (var modifier in run.TrialCoreGameModel?.GameplayModifiers.AsEnumerable().Reverse() ?? [])
        {
            if (cells.Find(cell => cell.PerkId == modifier) is not { } found)
                continue;

            found.IsNegativePerkModifier = true;
            cells.Remove(found);
            cells.Insert(0, found);
        }
        return cells;
    }
}
