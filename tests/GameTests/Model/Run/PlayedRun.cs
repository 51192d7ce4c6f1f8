using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Run;

namespace Drovane.GameTests.Model.Run;

/// <summary>A new player who plays runs on the shipped tables, without a scene. Any error logged on the way is kept.</summary>
internal sealed class PlayedRun : IDisposable
{
    public PlayedRun(int seed = 1)
    {
        Rng.Source = new Random(seed);
        StartCoreGameCommand.LastSuccessfulStartRealtime = double.MinValue;
        Player = new TestPlayer(SheetDocument.Read<GameData>(name => Assets.Text($"GameData/{name}")));
        Player.Add<IModelCommandManager>(new ModelCommandManagerOffline());
        Player.AddTexts();
        Log.Add(Note);
        Player.Model.InitializeNewPlayerModel();
        Player.Model.StartSession("5.1.0");
        Player.Model.TutorialModel.CompletedTutorials.Add("Controls");
    }

    public TestPlayer Player { get; }

    public List<string> Errors { get; } = [];

    public CoreGameModel Run => Player.Model.CoreGameModel!;

    public int Energy => Player.Model.CurrencyInventory.EnergyAmount;

    public static ModelCommandErrorType Do(IModelCommand command) => S.ModelCommandManager.Execute(command);

    public ModelCommandErrorType Start(int world)
    {
        StartCoreGameCommand.LastSuccessfulStartRealtime = double.MinValue;
        return Do(new StartCoreGameCommand(world));
    }

    /// <summary>Enters the next room, fights, wins, and takes every perk on offer.</summary>
    public void ClearRoom()
    {
        Assert.Equal(ModelCommandErrorType.Ok, Do(new StartRoomCommand()));
        Do(new AddPerkRewardsCommand(5));
        Do(new CompleteRoomCommand { TimeSpent = 20, CurrentHealth = Run.RoomToRoomState.Health });
        while (Run.LevelModel.CanCollect)
        {
            var offer = Player.GameData.GetUnlockedPerks(Player.Model.GetWorldForPerks(), Run.Perks, restrictToAngelPerks: false,
                restrictToLevelUpPerks: true, Player.Model.PerksInventory, null, null);
            Assert.Equal(ModelCommandErrorType.Ok,
                Do(new AddPerkCommand(Run.GetRandomWeightedPerk(offer).Id, AddPerkCommand.PerkSources.LevelUp)));
        }

        Do(new GoToNextLevelCommand());
    }

    public void End(EndCoreGameCommand.Result result)
    {
        Do(new PrepareEndCoreGameCommand(result));
        Do(new EndCoreGameCommand { GameResult = result });
        Do(new CoreGameApplyBonusReward());
    }

    /// <summary>Closes the game and opens it again.</summary>
    public void Restart()
    {
        var saved = JsonSerialization.SerializeObject(Player.Model, Newtonsoft.Json.Formatting.Indented, JsonSerialization.WithoutDefaults);
        Player.Model = JsonSerialization.DeserializeObject<Drovane.Model.PlayerModel>(saved)!;
        Player.Model.StartSession("5.1.0");
        Do(new RestoreCoreGameCommand());
    }

    public void Dispose()
    {
        Log.Remove(Note);
        Player.Dispose();
    }

    private void Note(Engine.LogLevel level, string text)
    {
        if (level == Engine.LogLevel.Error)
            Errors.Add(text);
    }
}
