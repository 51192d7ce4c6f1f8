using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;

namespace Drovane.Model.Run;

/// <summary>Records a perk that was taken, if whoever gave it may still give one.</summary>
public sealed class AddPerkCommand(string perkId, AddPerkCommand.PerkSources perkSource, bool isEnemyPlayer = false) : IModelCommand
{
    /// <summary>Reported by name.</summary>
    public enum PerkSources
    {
        LevelUp = 0,
        Angel = 1,
        StartPerk = 2,
        Debug = 3,
        Merchant = 4,
        HiddenTreasure = 5,
        Gambit = 6,
        Gift = 7,
        EventStartManyPerks = 8,
        BuffPerk = 9,
        Devil = 10,
        Enlightement = 11,
        Borrowed = 12,
        DamageEvent = 13,
        TeamPitySuper = 14,
        ArenaPvP = 15,
    }

    private const string AngelHeal = "Heal";

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.CoreGameModel is not { } run)
            return ModelCommandErrorType.Error;
        // Even if the perk then proves impossible: the choice is used up.
        if (UseAllowance(run) is { } refusal)
            return CommandHelpers.Refuse(refusal);

        var perks = isEnemyPlayer ? run.EnemyPlayerPerks : run.Perks;
        var row = S.GameData.GetPerk(perkId);
        if (perks.Count(held => held == perkId) >= (row?.MaxAmount ?? 0))
            return CommandHelpers.Refuse($"Already have max amount of perk {perkId}");
        if (!S.GameData.IsPerkDependenciesSatisfied(perkId, perks))
            return CommandHelpers.Refuse($"Dependencies not fulfilled for {perkId}");

        if (row!.Permanent)
        {
            perks.Add(perkId);
            if (!isEnemyPlayer)
                run.PerksPickedInRunCount++;
        }

        run.UpdateGachaRules();
        if (!isEnemyPlayer)
            player.BlackboardModel.IncreaseCounter("GetPerk", 1);
        return ModelCommandErrorType.Ok;
    }

    // Null when the perk may be taken.
    private string? UseAllowance(CoreGameModel run)
    {
        switch (perkSource)
        {
            case PerkSources.LevelUp when !run.LevelModel.CanCollect:
                return "AddPerkCommand-LevelUp: no more rewards to collect";
            case PerkSources.LevelUp:
                run.LevelModel.CanCollectRewardForLevels.RemoveAt(0);
                break;
            case PerkSources.Angel when perkId != AngelHeal && perkId != run.AngelPerkId:
                return "AddPerkCommand-Angel: no perk to collect";
            case PerkSources.Angel:
                run.AngelPerkId = null;
                break;
            case PerkSources.StartPerk when !run.CanCollectStartPerk:
                return "CollectStartPerkCommand: cannot collect now";
            case PerkSources.StartPerk:
                run.CanCollectStartPerk = false;
                break;
            case PerkSources.EventStartManyPerks when run.EventStartManyPerkNumber < 1:
                return "CollectEventStartPerkCommand: cannot collect now";
            case PerkSources.EventStartManyPerks:
                run.EventStartPerks.Add(perkId);
                break;
        }

        return null;
    }
}

/// <summary>Pays for another spin of the reels. Class-wide, what the button shows.</summary>
public sealed class RerollPerksCommand : IModelCommand
{
    private static bool IsFree => S.PlayerModel.CoreGameModel?.IsFreePerkRollAvailable == true;

    private static bool HasToken => S.PlayerModel.CurrencyInventory.HasItem(nameof(CurrencyType.FreePerkReRoll));

    public static CurrencyType CurrencyType => IsFree || HasToken
        ? CurrencyType.FreePerkReRoll
        : S.GameData.GetConfig("Popup.Reroll.Currency", CurrencyType.Hard);

    public static int Price => IsFree ? 0 : HasToken ? 1 : GetPrice(S.PlayerModel.CoreGameModel?.PaidRerollsUsed ?? 0);

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.CoreGameModel is not { } run)
            return ModelCommandErrorType.Error;

        if (IsFree)
        {
            run.UseFreePerkRoll();
            run.FreeRerollsUsed++;
            return ModelCommandErrorType.Ok;
        }

        var isToken = HasToken;
        if (!Cashier.Pay(CurrencyType, Price, currencyExchangeAllowed: true, "buy_reroll", $"{player.PlayedWorld}"))
            return CommandHelpers.Refuse("RerollPerksCommand: Cannot afford", ModelCommandErrorType.NotEnoughCurrency);
        run.PaidRerollsUsed++;
        run.HasPaidReroll |= !isToken;
        return ModelCommandErrorType.Ok;
    }

    /// <summary>Each spin costs more, up to the last price.</summary>
    internal static int GetPrice(int spinsPaid)
    {
        var prices = S.GameData.GetConfigArray<int>("Reroll.Price", "100;200;400");
        return prices[Math.Clamp(spinsPaid, 0, prices.Length - 1)];
    }
}

/// <summary>The player has chosen a perk for the first time ever.</summary>
public sealed class UseFirstPerkCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.FirstPerkTime = new DateTimeOffset(Time.Clock.UtcNow).ToUnixTimeMilliseconds();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Adds what perks find in a room with enemies.</summary>
public sealed class AddPerkRewardsCommand(int enemyCountInRoom) : IModelCommand
{
    private const int ShortestTreasureInterval = 50;
    private const int TreasureCountPerEnemy = 100;

    public ModelCommandErrorType Execute()
    {
        if (enemyCountInRoom <= 0 || S.PlayerModel.CoreGameModel is not { } run)
            return ModelCommandErrorType.Ok;

        run.EnemiesSpawnedInRoom += enemyCountInRoom;
        // After a restart, what was found lies among the room's rewards already.
        if (run.HavePerksSearched)
            return ModelCommandErrorType.Ok;

        run.HavePerksSearched = true;
        run.CurrentRoomRewards ??= new RewardListModel();
        // Each gem lies by itself, coins lie with the others.
        foreach (var find in Search(run).Rewards)
            run.AddFind(find, combineSameRewards: find.Id != nameof(CurrencyType.Hard));
        return ModelCommandErrorType.Ok;
    }

    private RewardListModel Search(CoreGameModel run)
    {
        var finds = new RewardListModel();
        if (run.IsTreasureHunterPerk && run.TreasureHunterInterval >= ShortestTreasureInterval)
            for (run.TreasureHunterCounter += enemyCountInRoom * TreasureCountPerEnemy;
                 run.TreasureHunterCounter >= run.TreasureHunterInterval;
                 run.TreasureHunterCounter -= run.TreasureHunterInterval)
                finds.AddReward(new RewardItemModel(nameof(CurrencyType.Hard), -1, 1), combineSameRewards: false);

        if (run.LuckyCatchModel is { } luckyCatch)
        {
            luckyCatch.RollForLuckyCatch();
            if (luckyCatch.IsLuckyCatchReward)
                finds.AddReward(luckyCatch.CurrentReward, combineSameRewards: false);
            luckyCatch.SetRewardClaimed();
        }

        if (run.PetCorePerkModel is { IsHoundRewardPerk: true } pet)
            pet.RollForHoundRewards();
        return finds;
    }
}
