using Drovane.Model.LiveOps;
using Drovane.Model.Run;

namespace Drovane.Model.Versions;

public static partial class Migrations
{
    private static void MigrateFrom4_0_1_to_4_0_3()
    {
        if (Player.SeasonalPassModel.Season == 66)
            Player.SeasonalPassModel.ChosenHeroCurrencyType = CurrencyType.None;
    }

    // The tower moved out of the player model into one of its own.
    private static void MigrateFrom4_1_1_to_4_2_0()
    {
        if (Player.EndlessTowerModel is not { TowerFloor: 0, NumberOfTriesInCurrentFloor: 0 })
            return;

        Player.EndlessTowerModel = new EndlessTowerModel
        {
            TowerFloor = Player.TowerFloor,
            NumberOfTriesInCurrentFloor = Player.NumberOfTriesInCurrentFloor,
        };
        Player.TowerFloor = 0;
        Player.NumberOfTriesInCurrentFloor = 0;
    }

    private static void MigrateFrom4_2_2_to_4_3_0() => PlayerModel.InitDailyFreebie(Player.ShopModel);

    private static void MigrateFrom4_3_0_to_4_4_0() => Player.ShopModel.ResetFirstTimePurchases();

    private static void MigrateFrom4_6_1_to_4_6_3()
    {
        if (Player.CoreGameModel is { } run && Player.IsTowerModePlayed)
            Player.EndlessTowerModel.TimeInRun = Math.Max(Player.EndlessTowerModel.TimeInRun, run.TimeInRun);
    }

    private static void MigrateFrom4_6_3_to_4_7_0()
    {
        foreach (var tower in Player.ElementalTowersModel.Towers.Values)
            tower.ResetCurrentRun();
    }

    private static void MigrateFrom4_7_0_to_4_8_0() => Player.TeamSelectiomModel.ElementalTeams = [];

    private static void MigrateFrom4_8_0_to_4_9_0() => SplitMergedPayments();

    private static void MigrateFrom5_0_0_to_5_1_0()
    {
        Player.BlackboardModel.SetCounter("World.NumReached", Player.GetLastStoryWorldUnlockedId() + 1);
        Player.UpdateBlackboardStats();
        if (string.IsNullOrEmpty(Player.ArenaPvPModel.DefenderCharacter))
            Player.ArenaPvPModel.SetDefender(Player.CurrentCharacter);
        Player.LiveOpsModel.OnePlusOneOfferModel = new OnePlusOneOfferModel();
    }
}
