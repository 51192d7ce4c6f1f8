namespace Drovane.Model.Run;

// Heroes and equipment bring perks with them, and take them along when they go.
public static partial class GauntletHelpers
{
    private const string SuperPrefix = "Super";
    private const int StarsForSuperPerk = 6;

    /// <summary>Takes one of the things on offer.</summary>
    public static void ApplyChoice(CoreGameModel run, string itemId)
    {
        if (run.GauntletRunModel is not { } gauntlet || gauntlet.PendingChoices.Find(one => one.ItemId == itemId) is not { } choice)
        {
            S.Log.Error($"Gauntlet: no pending choice found for item '{itemId}'");
            return;
        }

        var before = gauntlet.Slots.ToList();
        gauntlet.SetSlot(new GauntletSlotStateModel { SlotType = choice.SlotType, ItemId = choice.ItemId, SkinId = choice.SkinId,
            Tier = choice.Tier });
        if (choice.SlotType == GauntletSlotType.Hero)
            ChangeHero(run, gauntlet, itemId);
        SyncEquipmentPerks(run, gauntlet, before);

        var maximumBefore = run.StatsCalculator?.GetHitPoints() ?? 0;
        var isFirstRoom = run.CurrentRoomNumber == 0;
        RefreshSyntheticLoadout(run, keepCurrentHealth: !isFirstRoom);
        var maximum = run.StatsCalculator?.GetHitPoints() ?? 0;
        if (!isFirstRoom && choice.SlotType is GauntletSlotType.Hero or GauntletSlotType.Armor && maximum > maximumBefore)
            run.RoomToRoomState.Health = Math.Min(maximum, run.RoomToRoomState.Health + maximum - maximumBefore);
        gauntlet.ClearPendingChoices();
    }

    /// <summary>For testers: where each perk of the run comes from.</summary>
    public static void LogStartRoomPerks(CoreGameModel run)
    {
        if (!IsGauntletEvent(run))
            return;

        var hero = run.GauntletRunModel!.CurrentHeroPerkId;
        var super = !string.IsNullOrEmpty(hero) && run.Perks.Contains(SuperPrefix + hero) ? SuperPrefix + hero : null;
        var equipment = GetEquipmentPerks(run.GauntletRunModel.Slots);
        var others = run.Perks.Except([.. GetHeroPerkChain(hero), .. equipment, super ?? "", ""]);
        S.Log.Warning($"Gauntlet: starting room {run.CurrentRoomNumber} perks — hero={hero ?? "none"}, super={super ?? "none"}, "
            + $"equipment=[{string.Join(',', equipment)}], normal=[{string.Join(',', others)}]");
    }

    private static void ChangeHero(CoreGameModel run, GauntletRunModel gauntlet, string heroId)
    {
        var hadSuperPerk = RemoveOldHeroPerk(run, gauntlet);
        gauntlet.CurrentHeroPerkId = run.StartingPerk = CreateHeroPerk(run, heroId);
        run.IsStartingPerksPicked = false;
        if (hadSuperPerk && gauntlet.CurrentHeroPerkId is { } perk)
            CreateHeroSuperPerk(run, heroId, perk);
    }

    // True when the old hero's perk had become super.
    private static bool RemoveOldHeroPerk(CoreGameModel run, GauntletRunModel gauntlet)
    {
        if (string.IsNullOrEmpty(gauntlet.CurrentHeroPerkId))
            return false;

        var kept = GetEquipmentPerks(gauntlet.Slots);
        foreach (var perk in GetHeroPerkChain(gauntlet.CurrentHeroPerkId).Except(kept))
            Revoke(run, perk);
        return Revoke(run, SuperPrefix + gauntlet.CurrentHeroPerkId);
    }

    private static bool Revoke(CoreGameModel run, string perk)
    {
        if (!run.Perks.Remove(perk))
            return false;

        // The only perk that leaves something behind: free spins.
        if (S.GameData.GetPerk(perk) is { EffectsStats: [var spins, ..] } row
            && row.Effect.Equals("Clairvoyance", StringComparison.OrdinalIgnoreCase))
            run.FreeRollsAvailableCount = Math.Max(0, run.FreeRollsAvailableCount - spins);
        return true;
    }

    private static string? CreateHeroPerk(CoreGameModel run, string heroId)
    {
        if (run.GetHeroPerk(S.GameData.GetCharacter(heroId)) is not { } perk)
            return null;

        var added = S.GameData.GetPerkDependenciesNotYetSatisfied(perk, run.Perks).Distinct().ToList();
        run.Perks.InsertRange(0, added);
        if (!run.Perks.Contains(perk))
            run.Perks.Insert(0, perk);
        return perk;
    }

    // Behind the plain one, whose numbers would else take the place of its own.
    private static void CreateHeroSuperPerk(CoreGameModel run, string heroId, string perk)
    {
        var superPerk = SuperPrefix + perk;
        if (S.GameData.GetCharacter(heroId) is { } row && Math.Max(row.StartStar, GetHighestCharacterStars()) >= StarsForSuperPerk
            && S.GameData.GetPerk(superPerk) is not null && !run.Perks.Contains(superPerk))
            run.Perks.Insert(run.Perks.IndexOf(perk) + 1, superPerk);
    }

    // Only what came with equipment goes with it.
    private static void SyncEquipmentPerks(CoreGameModel run, GauntletRunModel gauntlet, List<GauntletSlotStateModel> slotsBefore)
    {
        var (before, now) = (GetEquipmentPerks(slotsBefore), GetEquipmentPerks(gauntlet.Slots));
        foreach (var perk in before.Except(now))
            if (gauntlet.EquipmentGrantedPerks.Remove(perk))
                run.Perks.Remove(perk);
        foreach (var perk in now.Except(before).Except(run.Perks).ToList())
        {
            run.Perks.Add(perk);
            gauntlet.EquipmentGrantedPerks.Add(perk);
        }
    }

    private static List<string> GetEquipmentPerks(List<GauntletSlotStateModel> slots) => slots.Where(slot => IsEquipmentSlot(slot.SlotType))
        .SelectMany(slot => S.GameData.GetEquipment(slot.ItemId)?.Perks ?? []).Where(perk => perk != "").Distinct().ToList();

    // The perk behind all that it builds on.
    private static IEnumerable<string> GetHeroPerkChain(string? heroPerkId) => string.IsNullOrEmpty(heroPerkId) ? []
        : S.GameData.GetPerkDependenciesNotYetSatisfied(heroPerkId, []).Append(heroPerkId).Distinct();
}
