using Drovane.Screens.Ads;
using Drovane.Services;

namespace Drovane.GameTests.Services;

public sealed class MediationTests : IDisposable
{
    private readonly Source _source = new();

    // Begun by the test itself: the test runner would wait for ever for what a game of the constructor has left waiting.
    private TestGame _game = null!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("Reward", AdEvent.Hidden, false)]
    [InlineData("Reward", AdEvent.DisplayFailed, true)]
    [InlineData("Interstitial", AdEvent.Hidden, true)]
    [InlineData("Interstitial", AdEvent.DisplayFailed, false)]
    public void The_end_of_an_ad_decides_the_result(string placement, AdEvent end, bool expected)
    {
        _game = new("World 8");
        var ads = Start(new AppLovinMediation(_source, Wall));
        _source.Ready.UnionWith(["r0", "i0"]);
        var result = ads.ShowAd(placement);
        _source.Tell(end, _source.Shown[0]);
        Assert.Equal(expected, _game.World.Await(result));
    }

    [Fact]
    public void A_fallback_serves_and_the_next_ad_may_be_asked_for_in_the_callback()
    {
        _game = new("World 8");
        var ads = Start(new AppLovinMediation(_source, Wall));
        _game.Run(11);
        Assert.Equal(["i0", "r0", "i1", "r1", "r2"], _source.TakeLoads());

        _source.Ready.UnionWith(["r2", "i0"]);
        var ended = 0;
        ads.ShowAd("Reward", _ => ads.ShowAd("Interstitial", _ => ended++));
        _source.Tell(AdEvent.Hidden, "r2");
        _source.Tell(AdEvent.Hidden, "i0");
        Assert.Equal(1, ended);
        Assert.Equal(["r0", "r2"], _source.TakeLoads());

        ads.EnableAdLoading(true);
        Assert.Equal(["i0", "i1"], _source.TakeLoads());
    }

    [Theory]
    [InlineData("Reward", 0.2, "i0")]
    [InlineData("Reward", 0.1, "r1")]
    [InlineData("Interstitial", 0.1, "i0")]
    public void The_ad_of_the_highest_value_goes_first(string placement, double interstitialValue, string expected)
    {
        _game = new("World 8");
        S.PlayerModel.FeatureSwitchModel.AddFeature("PrioritizeHighestValueAds", true);
        var ads = Start(new AppLovinMediation(_source, Wall));
        _source.Ready.UnionWith(["r0", "r1", "i0"]);
        _source.Tell(AdEvent.Loaded, "r0", 0.05);
        _source.Tell(AdEvent.Loaded, "r1", 0.15);
        _source.Tell(AdEvent.Loaded, "i0", interstitialValue);
        ads.ShowAd(placement, null);
        Assert.Equal([expected], _source.Shown);
    }

    [Theory]
    [InlineData("r0", "r1")]
    [InlineData("r1", "r0")]
    [InlineData("r2", "r0")]
    public void The_alternative_tries_the_other_of_two_units_once(string failed, string next)
    {
        _game = new("World 8");
        Start(new AppLovinMediationAlt(_source, Wall));
        _source.TakeLoads();
        _source.Tell(AdEvent.LoadFailed, failed);
        _source.Tell(AdEvent.LoadFailed, failed);
        _game.Run(2.9);
        Assert.Empty(_source.TakeLoads());
        _game.Run(12);
        Assert.Equal([next], _source.TakeLoads());
    }

    [Fact]
    public void Networks_take_turns_from_where_the_last_session_stopped()
    {
        _game = new("World 8");
        S.PlayerPrefs.SetInt("lastShownFrontFill", 5);
        var adapters = new Queue<IAdAdapter>([new AdMobAdapterEditor(), new FacebookAdapterEditor(), new EngineAdsAdapterEditor()]);
        var ads = new Mediation(_ => adapters.Dequeue());
        ads.Initialize(["a", "b", "c"], null!, [], 100, frontFillNetworkCount: 2);
        _game.Run(1);
        var networks = new List<string>();
        ads.OnStartPlayingAd += (_, network) => networks.Add(network);
        for (var i = 0; i < 3; i++)
            Assert.True(_game.World.Await(ads.ShowAd("Reward")));
        Assert.Equal(["AdMob", "Facebook", "AdMob"], networks);
    }

    [Theory]
    [InlineData("develop", true)]
    [InlineData("production", false)]
    public void Only_a_tester_gets_a_simulated_ad_and_it_ends_by_itself(string environment, bool isSimulated)
    {
        _game = new("World 8", environment: environment);
        S.PlayerPrefs.SetBool(IMediation.FakeAdsWithBlackScreen, true);
        var result = S.Mediation!.ShowAd("RewardEnergy");
        _game.Run(0.5);
        Assert.Equal(isSimulated, S.ViewManager.Get<ApplovinBlackScreen>() is { IsOpen: true });
        if (isSimulated)
            Assert.True(_game.World.Await(result));
    }

    private static OfferWall Wall => new(new RiddleBoard());

    private SourceMediation Start(SourceMediation ads)
    {
        _game.World.Await(ads.Initialize("key", "", true, false, ["r0", "r1", "r2"], ["i0", "i1"], interstitials: true,
            allowTimeout: false));
        return ads;
    }

    private sealed class Source : IAdSource
    {
        private List<string> _loads = [];

        public event Action? Initialized;

        public event Action<AdEvent, AdInfo>? Reported;

        public HashSet<string> Ready { get; } = [];

        public List<string> Shown { get; } = [];

        public List<string> TakeLoads() => Interlocked.Exchange(ref _loads, []);

        public void Tell(AdEvent what, string unit, double revenue = 0) =>
            Reported?.Invoke(what, new AdInfo(unit[0] == 'r' ? AdFormat.Rewarded : AdFormat.Interstitial, unit, "Net", Revenue: revenue));

        public void Initialize(IReadOnlyList<string> unitIds, string userId, bool hasUserConsent, bool doNotSell) => Initialized?.Invoke();

        public void SetExtraParameter(string key, string value, string? unitId = null) { }

        public void TrackEvent(string name) { }

        public void Load(AdFormat format, string unitId) => _loads.Add(unitId);

        public bool IsReady(string unitId) => Ready.Contains(unitId);

        public void Show(AdFormat format, string unitId, string placement)
        {
            Ready.Remove(unitId);
            Shown.Add(unitId);
        }
    }
}
