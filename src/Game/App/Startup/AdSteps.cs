using Drovane.Model.Features;
using Drovane.Screens.Ads;
using Drovane.Services;

namespace Drovane.App;

/// <summary>Asks for consent where that is needed, then starts the mediation that the game data chooses.</summary>
internal sealed class AdSteps : IAdAdapterConfiguration
{
    private const string InitializedPreference = "mediationInitialized";

    public static async Task StartAsync()
    {
        var isOnline = S.InternetReachability is null or { IsInternetConfirmed: true };
        if (isOnline)
            await AskForConsentAsync();

        switch (ServiceLocator.Register(CreateMediation))
        {
            case IAppLovinMediation mediation:
                InitializeAppLovinMediation(mediation, isUserConsentObtained: isOnline && !AdMobConsent.IsRefused);
                break;
            case Mediation mediation:
                InitializeMediation(mediation);
                break;
        }

        S.PauseService?.FollowMediationAdStart();
    }

    public string? GetAdAdapterConfiguration(string id) => S.GameData.ConfigItems.Find(row => row.Id == id)?.Value;

    private static List<string> FrontFill => GetValues("Ads.Mediation.Adapter.FrontFill");

    // The player may take all the time they like.
    private static async Task AskForConsentAsync()
    {
        S.Reachability?.PauseTimeout();
        try
        {
            await new AdMobConsent().ShowConsent();
        }
        finally
        {
            S.Reachability?.ResumeTimeout();
        }
    }

    private static IMediation CreateMediation() => FrontFill.Count > 0 ? new Mediation(CreateAdapter)
        : FeatureSwitch.IsEnabled("AlternativeAdLoading") ? new AppLovinMediationAlt(new TeaBreakSource(), new OfferWall(new RiddleBoard()))
        : new AppLovinMediation(new TeaBreakSource(), new OfferWall(new RiddleBoard()));

    // A fixed table: downloaded data must not be able to name just any class.
    private static TeaBreakAdapter? CreateAdapter(string network) =>
        network.Equals(TeaBreakSource.NetworkName, StringComparison.OrdinalIgnoreCase) ? new TeaBreakAdapter() : null;

    private static void InitializeAppLovinMediation(IAppLovinMediation mediation, bool isUserConsentObtained)
    {
        var key = S.GameData.GetConfig("Ads.AppLovin.SdkKey", "");
        if (key == "")
            return;

        var prefs = S.PlayerPrefs;
        var hasStartedBefore = prefs.GetBool(InitializedPreference);
        mediation.Initialize(key, S.Nakama?.UserId ?? prefs.GetString("UserId"), isUserConsentObtained, prefs.GetBool("SettingsDoNotSell"),
            GetUnits("RewardedVideo"), GetUnits("Interstitial"),
            interstitials: FeatureSwitch.IsEnabled("Interstitials") && S.PlayerModel.Spent == 0,
            allowTimeout: hasStartedBefore).WrapErrors();
        if (hasStartedBefore)
            return;

        prefs.SetBool(InitializedPreference, true);
        prefs.Save();
    }

    private static void InitializeMediation(Mediation mediation) => mediation.Initialize(
        [.. FrontFill, .. GetValues("Ads.Mediation.Adapter.BackFill")], new AdSteps(),
        [.. S.GameData.Mediation.Select(row => row.Placement)],
        S.GameData.GetConfig("Mediation.InitializationIntervalMilliseconds", 5000), FrontFill.Count);

    private static string[] GetUnits(string format) =>
        S.GameData.GetConfig($"Ads.AppLovin.AdUnitId.{format}.Android", "").Split(';', StringSplitOptions.RemoveEmptyEntries);

    private static List<string> GetValues(string id) =>
        [.. S.GameData.ConfigItems.Where(row => row.Id == id).SelectMany(row => row.Value.Split(';'))];
}
