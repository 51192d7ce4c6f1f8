using Drovane.Services;

namespace Drovane.GameTests.Services;

public sealed class AnalyticsTests : IDisposable
{
    private readonly Listener _heard = new(AnalyticsProviderTypes.Debug);
    private TestGame? _game;

    public void Dispose() => _game?.Dispose();

    [Fact]
    public void An_event_tells_where_the_player_stands()
    {
        Begin();
        S.PlayerModel.PlayedWorld = 1000;
        S.PlayerModel.EndlessTowerModel.TowerFloor = 4;
        FeatureEngagement.View("arena", FeatureEngagement.Category.ArenaPvP, "1", isForced: true);
        var (name, values) = Assert.Single(_heard.Events);
        Assert.Equal(("feature_engagement", 5 + 13), (name, values.Count));
        Assert.Equal(["arena_pv_p", "force_view", 1005], [values["category"], values["interaction"], values["current_world"]]);
    }

    [Fact]
    public void A_failing_provider_stops_neither_the_game_nor_the_others()
    {
        Begin();
        var broken = new Listener(AnalyticsProviderTypes.File) { IsBroken = true };
        ServiceLocator.Register<IAnalyticsManager>(() => new AnalyticsManager([broken, _heard], AnalyticsProviderTypes.All), replace: true);
        S.Analytics.Start().World().Send();
        S.Analytics.Open().Popup("X", 0).Send();
        Assert.Equal(["start_world", "open_popup"], _heard.Events.Select(each => each.Name));
        Assert.Equal(2, _game!.TakeErrors().Count);
    }

    [Fact]
    public void Nothing_is_written_down_unless_asked_for()
    {
        Begin();
        S.Analytics.Start().Game(1).Send();
        Assert.Empty(Directory.GetFiles(Machine.DataFolder, "Events.*"));
    }

    [Fact]
    public void Events_wait_for_the_server_in_order_and_no_more_than_the_queue_holds()
    {
        Begin();
        var file = Path.Combine(Machine.DataFolder, "Zazivezado.txt");
        var first = Worker.Start();
        for (var i = 0; i < 502; i++)
            first.AddToQueue($"{{\"n\":\n{i}}}");
        first.OnApplicationPause(true);
        Assert.True(S.PlayerPrefs.GetBool(Worker.ZazivezadoQueueFull));

        Worker.Start().OnApplicationPause(true);
        Assert.Equal(Enumerable.Range(0, 501).Select(i => $"{{\"n\":{i}}}"), File.ReadAllLines(file));

        File.AppendAllText(file, "\ncut off {\n{}");
        var next = Worker.Start();
        _game!.Run(40);
        next.OnApplicationPause(true);
        Assert.Empty(File.ReadAllLines(file));
    }

    [Fact]
    public void That_events_were_lost_is_told_once_there_is_room_for_it()
    {
        Begin();
        S.PlayerPrefs.SetBool(Worker.ZazivezadoQueueFull, true);
        File.WriteAllLines(Path.Combine(Machine.DataFolder, "Zazivezado.txt"), Enumerable.Repeat("{}", 501));
        var server = new AnalyticsProdiverZazivezado();
        ServiceLocator.Register<IAnalyticsManager>(() => new AnalyticsManager([server, _heard], AnalyticsProviderTypes.All), replace: true);

        server.SetUserId("me");
        Assert.True(S.PlayerPrefs.GetBool(Worker.ZazivezadoQueueFull));

        _game!.Run(40);
        server.SetUserId("me");
        Assert.False(S.PlayerPrefs.GetBool(Worker.ZazivezadoQueueFull));
        Assert.Equal(["client_error", "client_error"], _heard.Events.Select(each => each.Name));
    }

    [Theory]
    [InlineData("complete_rv_5", "sngAchievementUnlocked")]
    [InlineData("complete_attr_world_1-30", "sngLevelComplete_1-30")]
    [InlineData("complete_World1-30", null)]
    public void Milestones_get_their_standard_names(string id, string? expected)
    {
        Begin();
        var file = new EventFile("Attribution");
        new MultipleAttributionManager([new AttributionSingular(file, _ => Task.CompletedTask)]).InitEvent().SendEvent(id);
        Assert.Equal(expected, File.Exists(file.FilePath) ? (string?)Newtonsoft.Json.Linq.JObject
            .Parse(File.ReadAllText(file.FilePath))["Event"] : null);
    }

    // Not in the constructor: the test runner would wait for ever for what such a game has left waiting.
    private void Begin()
    {
        _game = new("World 8");
        S.PlayerModel.IsDev = false;
        S.AnalyticsManager!.AddProvider(_heard);
    }

    private sealed class Listener(AnalyticsProviderTypes type) : IAnalyticsProvider
    {
        public List<(string Name, Dictionary<string, object?> Values)> Events { get; } = [];

        public bool IsBroken { get; init; }

        public AnalyticsProviderTypes AnalyticsProviderType => type;

        public void Send(string eventName, Dictionary<string, object?>? parameters) =>
            Events.Add(IsBroken ? throw new IOException("broken") : (eventName, new(parameters ?? [])));

        public void SetUserId(string userId) { }
    }
}
