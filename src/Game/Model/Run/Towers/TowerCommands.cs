/*
 * Changes the player's tower and trial state through commands, each started by Execute, which
 * answers with a ModelCommandErrorType. Where a command can refuse, it does so before it alters
 * any progress, and where a price is due, the payment must succeed before the state is written.
 * The castle commands work on the ElementalTowerModel of one world: they move its floor and ask
 * for a new team, mark its next floor as paid, or raise it to a floor known from backups. The
 * others heal a hero, store a chosen team, or turn a won trial into rewards by way of TrialsModel
 * and GachaModel.
 */
using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;

namespace Drovane.Model.Run;

/// <summary>Goes on with a castle at its checkpoint.</summary>
public sealed class ContinueElementTowerFromCheckpointCommand(int worldId) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        // A castle without a model has no progress to go on with, so it is refused here and no
        // model is made for it.
        if (S.PlayerModel.ElementalTowersModel.GetTowerModel(worldId) is not { } tower)
            return CommandHelpers.Refuse($"ContinueElementTowerFromCheckpointCommand: Tower with worldId does not exist: {worldId}");

        // Floors are held from 0, so the log adds 1 to show the number counted from 1.
        RunLogs.CastleFloor($"CC-{ElementalTowerModel.CheckPointFloorIndex + 1}");
        tower.CurrentFloor = ElementalTowerModel.CheckPointFloorIndex;
        // The floor alone does not start a climb. This flag asks for a team first, and
        // ResetCurrentRun clears it again.
        tower.NeedToSelectTeam = true;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Begins a castle at its foot again.</summary>
public sealed class RestartElementalTowerCommand(int worldId) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.ElementalTowersModel.GetTowerModel(worldId) is not { } tower)
            return CommandHelpers.Refuse($"RestartElementalTowerCommand: Tower with worldId does not exist: {worldId}");

        RunLogs.CastleFloor("CRC-");
        // Only the position goes back. Tier, Completed and RewardFloorsCollected stay, unlike in
        // ResetForSeason, so floors climbed again still count as rewarded.
        tower.CurrentFloor = 0;
        tower.NeedToSelectTeam = true;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Pays the key of the next floor, unless it is paid.</summary>
public sealed class UnlockElementalTowerFloorCommand(int worldId) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (ElementalTowersModel.GetTowerData(worldId) is not { } row)
            return CommandHelpers.Refuse($"UnlockElementalTowerFloorCommand: elemental tower with id '{worldId}' not found");
        if (worldId == ElementalTowersModel.DarkCastleWorldId)
            return CommandHelpers.Refuse($"UnlockElementalTowerFloorCommand: black elemental tower '{worldId}' does not use floor unlocks");

        // The first payment can come before the castle has any progress, so the model is made here
        // to have a place for HasPaidForFloor.
        var tower = S.PlayerModel.ElementalTowersModel.GetOrCreateTowerModel(worldId);
        // A cost below 1 means that no key is due. That counts as success, and the purchase and
        // the flag are both skipped.
        if (tower.GetStartRunKeyCost(row) < 1)
            return ModelCommandErrorType.Ok;

        // One save holds both, the payment and the floor.
        if (new BuyItemCommand(row.CurrencyType, 1).Execute() is not ModelCommandErrorType.Ok and var error)
            return CommandHelpers.Refuse($"UnlockElementalTowerFloorCommand: failed to unlock floor for world '{worldId}', "
                + $"currency={row.CurrencyType}, error={error}", error);
        // Reached only when the key was bought. A failed purchase returns above with its own error
        // and leaves the flag as it was.
        tower.HasPaidForFloor = true;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives back floors that an older version of the game lost. Never takes any.</summary>
/// <param name="towerTopFloors">By castle, the highest floor found in the player's backups.</param>
public sealed class RestoreCastleFloorsCommand(IReadOnlyDictionary<int, int>? towerTopFloors) : IModelCommand
{
    private const string Prefix = "[RestoreCastleFloorsCommand]";

    public ModelCommandErrorType Execute()
    {
        // A null map is treated as an empty one: no castle changes, but the restore is still
        // marked as done.
        var towers = S.PlayerModel.ElementalTowersModel;
        foreach (var (worldId, topFloor) in towerTopFloors ?? new Dictionary<int, int>())
        {
            // Without a row there is no floor count to limit the backup's value by, so the castle
            // is skipped and the others go on.
            if (ElementalTowersModel.GetTowerData(worldId) is not { } row)
                S.Log.Info($"{Prefix} tower {worldId}: no GameData, skipping");
            else if (worldId == ElementalTowersModel.DarkCastleWorldId)
                S.Log.Info($"{Prefix} tower {worldId}: black castle, skipping");
            else
                Restore(towers.GetOrCreateTowerModel(worldId), row, topFloor);
        }

        // Set even if castles were skipped. Execute does not read it, so whoever issues the
        // command must check it; a second run with the same map would change nothing more.
        towers.CastleFloorRestoreDone = true;
        S.Log.Info($"{Prefix} done, CastleFloorRestoreDone set");
        return ModelCommandErrorType.Ok;
    }

    /// <summary>
    /// Merges one backup value into a castle by taking the higher of both. With 10 floors, a backup
    /// of 12 and a current floor of 4, clamped is 10, the floor becomes 10, floors 0 to 9 count as
    /// rewarded and the castle is completed. With a backup of 3 and a current floor of 5, the floor
    /// stays 5 and floors 0 to 4 count as rewarded.
    /// </summary>
    private static void Restore(ElementalTowerModel tower, ElementalTowerData row, int topFloor)
    {
        var clamped = Math.Clamp(topFloor, 0, row.Floors);
        // Taken before the writes below, because the log line compares old and new values.
        var before = (tower.CurrentFloor, tower.Completed, tower.RewardFloorsCollected.Count);
        tower.CurrentFloor = Math.Max(clamped, tower.CurrentFloor);
        // Uses the floor just raised, so it must follow that line. Union drops duplicates, and
        // Order keeps the list ascending.
        tower.RewardFloorsCollected = tower.RewardFloorsCollected.Union(Enumerable.Range(0, tower.CurrentFloor)).Order().ToList();
        // The |= can set Completed but never clear it, so a lower backup leaves a finished castle
        // finished.
        tower.Completed |= clamped >= row.Floors;
        S.Log.Info($"{Prefix} tower {row.Id}: CF {before.CurrentFloor}->{tower.CurrentFloor}, "
            + $"Completed {before.Completed}->{tower.Completed}, "
            + $"RFC {before.Count}->{tower.RewardFloorsCollected.Count} (backupTF={topFloor}, clamped={clamped}, max={row.Floors})");
    }
}

/// <summary>Makes a hero fit for the tower at once.</summary>
public sealed class HealTowerCharacterCommand(string characterId) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.CharactersModel.Get(characterId) is not { } hero)
            return CommandHelpers.Refuse($"HealTowerCharacterCommand: character with id '{characterId}' not found");
        var timeLeft = hero.GetTowerWoundedTimeLeft();
        // Refusing a hero who is already fit keeps the player from paying for nothing.
        if (timeLeft <= 0)
            return CommandHelpers.Refuse($"HealTowerCharacterCommand: character with id '{characterId}' not wounded");

        // Two prices are offered: hard currency reckoned from the time left, or a single
        // CharacterRevive.
        var (currency, price) = Cashier.ChoosePrice(CurrencyType.Hard, Cashier.GetHardCurrencyForTime(timeLeft),
            CurrencyType.CharacterRevive, 1);
        // Payment comes before the healing, so a hero stays wounded when it fails. No other
        // currency may be exchanged to cover the price.
        if (!Cashier.Pay(currency, price, currencyExchangeAllowed: false, "tower_heal", characterId))
            return CommandHelpers.Refuse("HealTowerCharacterCommand: Cannot afford", ModelCommandErrorType.NotEnoughCurrency);

        hero.ResetTowerWounded();
        return ModelCommandErrorType.Ok;
    }
}

public sealed class SaveDarkCastleTeamSelectionCommand(List<string> teamMembers) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        // Replaces the former team with the list as given; neither the ids nor their number are
        // checked here.
        S.PlayerModel.TeamSelectiomModel.DarkCastleTeam = teamMembers;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Remembers the team for castles of one element.</summary>
public sealed class SaveElementalTeamSelectionCommand(ElementalTypes elementalType, List<string> teamMembers) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        // Teams are kept by element, and None names no element to keep one under.
        if (elementalType == ElementalTypes.None)
            return ModelCommandErrorType.Error;

        S.PlayerModel.TeamSelectiomModel.SetElementalTeam(elementalType, teamMembers);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives the reward of a trial, once.</summary>
/// <param name="worldId">The world played again.</param>
/// <param name="trialDifficulty">How hard it was.</param>
/// <param name="rewardId">The box; null gives nothing.</param>
public sealed class ClaimTrialRewardCommand(int worldId, TrialDifficulty trialDifficulty, string? rewardId) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        // Returns before anything is marked, so a trial without a box keeps its state.
        if (rewardId is null)
            return ModelCommandErrorType.Ok;
        // Must be asked before SetCompleted, which makes the answer true. A repeated claim ends
        // here with no second roll.
        if (player.TrialsModel.IsRewardClaimed(worldId, trialDifficulty))
            return ModelCommandErrorType.Error;

        player.TrialsModel.SetCompleted(worldId, trialDifficulty);
        // Rolled once and remembered, so that the rewards added below are the very ones kept in
        // LastGachaResult.
        player.GachaModel.LastGachaResult = player.GachaModel.GetGachaRewards(rewardId.Trim());
        player.AddRewards(player.GachaModel.LastGachaResult, canOverflowSoftLimit: true, "trial_completed", $"{worldId}",
            trialDifficulty.ToString());
        return ModelCommandErrorType.Ok;
    }
}
