using Drovane.Data;
using Drovane.Model.Ads;
using Drovane.Services;

namespace Drovane.GameTests.Model;

public sealed class AdPlacementTests : IDisposable
{
    private readonly TestPlayer _player = new();
    private readonly FakeServer _server = new();

    public AdPlacementTests()
    {
        _player.Add<INakamaService>(_server);
        _player.Add<IInternetReachability>(_server);
        _player.GameData.Mediation.Add(new MediationData { Placement = "Hourly", Cap = 2, Pace = 60 });
        _player.GameData.Mediation.Add(new MediationData { Placement = "Daily", Cap = 2, RefreshTime = "14:30" });
    }

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData("Hourly", 3600)]
    [InlineData("Daily", 2.5 * 3600)]       // from noon to half past two
    public void Watched_ads_come_back_in_time(string id, double seconds)
    {
        var placement = new AdPlacementModel { Placement = id };
        placement.WatchedAd();
        Assert.True(placement.CanWatchAd());
        placement.WatchedAd();
        _player.Clock.Advance(seconds - 2);
        Assert.False(placement.CanWatchAd());
        _player.Clock.Advance(2);
        Assert.True(placement.CanWatchAd());
    }

    [Fact]
    public void Setting_the_clock_forward_offline_brings_no_ads()
    {
        var placement = new AdPlacementModel { Placement = "Hourly" };
        placement.WatchedAd();
        placement.WatchedAd();
        _server.IsInternetConfirmed = false;
        _player.Clock.Advance(1e6);
        Assert.False(placement.CanWatchAd());
        _server.IsInternetConfirmed = true;
        Assert.Equal(0, placement.SecondsLeftToWatchNext());
        Assert.Equal(2, placement.ImpressionsLeft);
    }

    [Fact]
    public void After_a_clock_that_was_hours_ahead_ads_still_come_back_at_their_time_of_day()
    {
        var placement = _player.Model.GetPlacement("Daily")!;
        _player.Clock.Advance(3 * 3600);
        placement.WatchedAd();
        _player.Clock.Advance(-3 * 3600);
        _player.Model.StartSessionLate(0);
        Assert.Equal(2.5 * 3600, placement.SecondsLeftToWatchNext());
    }
}
