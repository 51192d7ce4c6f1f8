using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Rewards;

namespace Drovane.GameTests.Model.LiveOps;

/// <summary>A player on an empty calendar that a test fills. It is noon of the first of January 2026, a Thursday.</summary>
internal sealed class Calendar : IDisposable
{
    public const string Midnight = "2026-01-01T00:00:00Z";

    private readonly TestPlayer _player = new();
    private readonly Random _randomBefore = Rng.Source;

    public Calendar()
    {
        Rng.Source = new Random(1);
        _player.Add<IModelCommandManager>(new ModelCommandManagerOffline());
        _player.AddTexts();
        Model.CurrencyInventory.AddItem("Hard", 1000, canOverflowSoftLimit: true);
        Model.EquipmentModel = new(PlayerModel.EquipmentSlots);
    }

    public PlayerModel Model => _player.Model;

    public GameData Data => _player.GameData;

    public int Gems => Model.CurrencyInventory.HardAmount;

    public int Coins => Model.CurrencyInventory.SoftAmount;

    public static ModelCommandErrorType Do(IModelCommand command) => command.Execute();

    public static void Succeeds(IModelCommand command) => Assert.Equal(ModelCommandErrorType.Ok, command.Execute());

    /// <summary>The command says no, and nothing of what is saved has changed.</summary>
    public void Refuses(IModelCommand command, ModelCommandErrorType because = ModelCommandErrorType.Error)
    {
        var before = Save();
        Assert.Equal(because, command.Execute());
        Assert.Equal(before, Save());
    }

    public void Wait(double hours) => _player.Clock.Advance(hours * 3600);

    public void Config(string id, object value) => _player.Config(id, value);

    public void Box(string id, string item, int amount) => _player.Box(id, item, amount);

    public void Add<T>(T service) where T : class, IService => _player.Add(service);

    public void Give(CurrencyType currency, int amount)
    {
        var rewards = new RewardListModel();
        rewards.AddReward(new RewardItemModel(currency.ToString(), -1, amount), combineSameRewards: false);
        Model.AddRewards(rewards, canOverflowSoftLimit: true);
    }

    /// <summary>Closes the game and opens it again.</summary>
    public void Restart() => _player.Model = JsonSerialization.DeserializeObject<PlayerModel>(Save())!;

    public void Dispose()
    {
        Rng.Source = _randomBefore;
        _player.Dispose();
    }

    private string Save() => JsonSerialization.SerializeObject(Model, Newtonsoft.Json.Formatting.Indented,
        JsonSerialization.WithoutDefaults);
}
