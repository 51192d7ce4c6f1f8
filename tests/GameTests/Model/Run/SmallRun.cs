using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Run;

namespace Drovane.GameTests.Model.Run;

/// <summary>A run on game data of a test's own: a hero with 1000 health and 100 damage, and a world of plain rooms.</summary>
internal sealed class SmallRun : IDisposable
{
    private readonly Random _randomBefore = Rng.Source;

    public SmallRun(int world = 1, int rooms = 12)
    {
        Rng.Source = new Random(1);
        Player.Add<IModelCommandManager>(new ModelCommandManagerOffline());
        Player.Config("Story.World.Numbers", 20);
        Player.Config("Core.Start.EnergyCost", 5);
        AddHero("Wick");
        Model.CurrentCharacter = "Wick";
        Model.CurrentWorld = world;
        Model.EquipmentModel = new(Drovane.Model.PlayerModel.EquipmentSlots);
        Model.TutorialModel.CompletedTutorials.AddRange(["Controls", "FirstRun"]);
        Model.CurrencyInventory.AddItem("Energy", 20, canOverflowSoftLimit: true);
        AddRooms(world, rooms);
    }

    public TestPlayer Player { get; } = new();

    public Drovane.Model.PlayerModel Model => Player.Model;

    public GameData Data => Player.GameData;

    public CoreGameModel Run => Model.CoreGameModel!;

    public void AddHero(string id, string perk = "", ElementalTypes element = ElementalTypes.None)
    {
        Data.Characters.Add(new() { Id = id, Perk = perk, ElementalType = element, BaseHitPoints = [1000], BaseDamage = [100] });
        Model.CharactersModel.Items.Add(new() { Id = id });
    }

    public void AddRooms(int world, int rooms, string bucket = "A")
    {
        Data.Levels.Add(new() { Id = $"World_{world}_{bucket}", WorldId = world, LevelBucket = bucket });
        Data.RoomConfigurations.AddRange(Enumerable.Range(0, rooms).Select(number =>
            new RoomConfigurationData { WorldId = world, RoomNumber = number, LevelBucket = bucket }));
    }

    /// <summary>An event in the world of this run, with attempts left.</summary>
    public LiveEventData AddEvent(LiveEventData row)
    {
        Data.LiveEvents.Add(row);
        Model.LiveEventsModel.Events.GetOrCreate(row.Id);
        return row;
    }

    public static ModelCommandErrorType Do(IModelCommand command) => command.Execute();

    public ModelCommandErrorType Start(Action<StartCoreGameCommand>? prepare = null)
    {
        StartCoreGameCommand.LastSuccessfulStartRealtime = double.MinValue;
        var start = new StartCoreGameCommand(0);
        prepare?.Invoke(start);
        return start.Execute();
    }

    public void Dispose()
    {
        Rng.Source = _randomBefore;
        Player.Dispose();
    }
}
