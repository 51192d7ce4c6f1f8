using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Run;

namespace Drovane.GameTests.Screens.MiniGames;

/// <summary>Whatever a lobby game may ask for is counted where it is played.</summary>
public sealed class MiniGameTaskTests
{
    // A Wednesday: the Staff Meeting is open, and a titan waits.
    private const string Day = "2027-01-13";

    private static readonly MiniGameEventTaskTypes[] All =
        [.. Enum.GetValues<MiniGameEventTaskTypes>().Except([MiniGameEventTaskTypes.None])];

    private readonly HashSet<MiniGameEventTaskTypes> _fed = [];

    [Fact]
    public void Every_task_is_fed()
    {
        using var game = new TestGame("World 8", today: Day, start: "1", prepare: OfferAllTasks);
        game.Until(() => DrovaneLevelManager.Player is not null, "the run");
        Expect("the day", MiniGameEventTaskTypes.DailyLogin);

        Kill(game, "GoldenPiggy");
        Expect("a piggy", MiniGameEventTaskTypes.DefeatPiggy);
        Kill(game, "EnemyBeetle");
        Expect("a beetle", MiniGameEventTaskTypes.KillEnemyCampaign);
        Do(new CompleteRoomCommand { TotalBossesKilled = 1 });
        Expect("a boss", MiniGameEventTaskTypes.DefeatBossCampaign);
        EndRun();
        Expect("a wing", MiniGameEventTaskTypes.PlayWorlds);

        PlayEvent("BossDungeonStaffMeeting");
        Expect("the Staff Meeting", MiniGameEventTaskTypes.PlayBossDungeon, MiniGameEventTaskTypes.PlayWeeklyEvent);
        PlayEvent("TitanPoison");
        Expect("a titan", MiniGameEventTaskTypes.PlayTitan);

        Cashier.Pay(CurrencyType.Energy, 5, currencyExchangeAllowed: false);
        Expect("energy", MiniGameEventTaskTypes.SpendEnergy);
        Cashier.Pay(CurrencyType.Hard, 10, currencyExchangeAllowed: false);
        Expect("gems", MiniGameEventTaskTypes.SpendGems);
        Do(new ShopBuyCommand("ChestHatbox"));
        Expect("a hatbox", MiniGameEventTaskTypes.OpenGacha, MiniGameEventTaskTypes.OpenKeepsakeCrate);
        var gear = S.PlayerModel.EquipmentModel;
        Do(new FuseEquipmentItemsCommand([.. Enumerable.Range(0, 3).Select(_ => gear.AddEquipment("Gown", 0))], saveProfile: false));
        Expect("a merge", MiniGameEventTaskTypes.FuseEquipment);
        Do(new CountMiniGameEventAdCommand(MiniGameEventModelType.GamifiedGacha));
        Expect("a tea break", MiniGameEventTaskTypes.Ad);
        Assert.Equal(All.Order(), _fed.Order());
    }

    // All that the last step counted is what it should.
    private void Expect(string what, params MiniGameEventTaskTypes[] tasks)
    {
        foreach (var task in tasks)
            Assert.True(S.PlayerModel.LiveOpsModel.GamifiedGachaEventModel!.TasksModel.GetTask(task) is { Progress: > 0 } && _fed.Add(task),
                $"{what} counts nothing for {task}");
    }

    private static void OfferAllTasks()
    {
        foreach (var row in S.GameData.MiniGameEvents)
            (row.TaskTypes, row.TaskId) = ([.. All], "None");
        S.PlayerModel.LiveOpsModel.UpdateMiniGames();
        S.PlayerModel.LiveOpsModel.GamifiedGachaEventModel!.LastLoginIntervalIndex = -1;
        S.PlayerModel.LiveOpsModel.GamifiedGachaEventModel.TasksModel.Reset();
        S.PlayerModel.LiveOpsModel.UpdateMiniGames();
    }

    private static void Kill(TestGame game, string enemy)
    {
        var spawned = EnemySpawnHelpers.InstantiateDisabledEnemy(Assets.Template(enemy)!, null);
        EnemySpawnHelpers.ActivateEnemy(spawned, DrovaneLevelManager.Player!.Position + new Vector2(3f, 2f), addToTotal: true,
            addToEnemies: true);
        game.Run(0.2);
        DrovaneLevelManager.Instance!.DebugKillAllEnemies();
        game.Run(0.2);
    }

    private static void PlayEvent(string id)
    {
        StartCoreGameCommand.LastSuccessfulStartRealtime = double.MinValue;
        Do(new StartCoreGameCommand(0) { LiveEventId = id });
        Do(new StartRoomCommand());
        EndRun();
    }

    private static void EndRun()
    {
        Do(new PrepareEndCoreGameCommand(EndCoreGameCommand.Result.Fail));
        Do(new EndCoreGameCommand { GameResult = EndCoreGameCommand.Result.Fail });
        Do(new RemoveCoreGameModelCommand());
    }

    private static void Do(IModelCommand command) => Assert.Equal(ModelCommandErrorType.Ok, S.ModelCommandManager.Execute(command));
}
