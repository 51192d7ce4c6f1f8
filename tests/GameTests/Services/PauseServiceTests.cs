using Drovane.GameTests.Model;
using Drovane.Services;

namespace Drovane.GameTests.Services;

public sealed class PauseServiceTests : IDisposable
{
    private readonly Headless _world = new();
    private readonly TestPlayer _player = new();
    private readonly Server _server = new();

    public PauseServiceTests()
    {
        Time.Clock = _world.Clock;
        _player.Add<INakamaService>(_server);
        _player.Add<IReloadManager>(_server);
        _player.Add<IInternetReachability>(_server);
        _player.AddTexts();
        _player.Add(new ViewManager());
        PauseService.Create();
        _world.Step();
    }

    private static PauseService Pause => S.PauseService!;

    public void Dispose()
    {
        _player.Dispose();
        _world.Dispose();
        ServiceLocator.Remove<PauseService>();
        DontDestroyOnLoad.DestroyMarkedObjects();
    }

    [Theory]
    [InlineData("0.3, 0.5", 0.3f)]
    [InlineData("2", 1f)]          // nobody makes the game faster
    [InlineData("0.3, pause", 0f)]
    [InlineData("", 1f)]
    public void Time_goes_as_slowly_as_anybody_asks(string wishes, float expected)
    {
        foreach (var wish in wishes.Split(", ", StringSplitOptions.RemoveEmptyEntries))
            Pause.RegisterPauseProvider(new Wish(wish));
        _world.Step();
        Assert.Equal(expected, Time.Scale);
    }

    [Theory]
    [InlineData(49, false, false)]
    [InlineData(50, false, true)]
    [InlineData(1, true, true)]     // somebody played on another device
    public void The_game_starts_anew_after_a_long_absence(int minutes, bool isPlayedElsewhere, bool expected)
    {
        _server.Devices.SameDeviceAsLastTime = !isPlayedElsewhere;
        Pause.HandlePause(true).WrapErrors();
        Assert.Equal(1, _player.Saves);
        _world.Clock.Advance(minutes * 60);

        Pause.HandlePause(false).WrapErrors();
        _world.Step(5);
        Assert.Equal(expected, _server.IsReloading);
    }

    [Fact]
    public void A_second_absence_right_after_the_first_is_over_too()
    {
        var away = 0;
        Pause.WentAway += () => away++;
        Pause.CameBack += () => away--;
        LeaveAndReturn();
        LeaveAndReturn();
        Assert.Equal(0, away);

        _world.Clock.Advance(3600);
        LeaveAndReturn();
        Assert.False(_server.IsReloading);
    }

    [Fact]
    public void A_device_that_may_not_play_saves_nothing()
    {
        _server.Devices.BlockLaunch = true;
        Pause.GoToPause();
        Assert.Equal(0, _player.Saves);
    }

    private void LeaveAndReturn()
    {
        Pause.HandlePause(true).WrapErrors();
        Pause.HandlePause(false).WrapErrors();
        _world.Step(5);
    }

    private sealed class Wish(string text) : IPauseProvider
    {
        public bool IsPaused => text == "pause";

        public float RequestedTimeScale => IsPaused ? 1f : float.Parse(text, System.Globalization.CultureInfo.InvariantCulture);
    }

    private sealed class Server : INakamaService, IReloadManager, IInternetReachability
    {
        public StartSessionData Devices { get; } = new();
        public StartSessionData? StartSessionData => Devices;
        public bool IsReloading { get; private set; }
        public bool IsInternetConfirmed => true;
        public bool ServiceReady => true;
        public bool DestroyOnReload => true;
        public string UserId => "";
        public string? SocialId => null;
        public bool ServerClockReceived => true;
        public string? Metadata => null;

        public void ReloadGame(Action? whileClosed) => IsReloading = true;

        public Task<StartSessionData> IsDeviceAlreadyPlayingAsync() => Task.FromResult(Devices);

        public Task LogoutDevice() => Task.CompletedTask;

        public Task EditMetadata(string path, IReadOnlyDictionary<string, object?> value) => Task.CompletedTask;

        public Task SaveMetadata(string json) => Task.CompletedTask;

        public Task UpdateUserName(string name) => Task.CompletedTask;

        public Task<string?> CallRpc(
            string rpcId, IReadOnlyDictionary<string, object?> payload, bool encryptPayload = false, bool slowCall = false) =>
            Task.FromResult<string?>(null);
    }
}
