using Drovane.Data;
using Drovane.Model.Achievements;
using Drovane.Model.Ads;

namespace Drovane.Services;

/// <summary>Watches for milestones: the tutorial, achievements and ads.</summary>
public sealed class Attribution : IService
{
    private const int RevenueScale = 100_000;

    private string[]? _onlySendThoseAchievementsToAnalytics;
    private AchievementManagerModel? _achievements;
    private IMediation? _mediation;

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    /// <summary>Without a list the analytics hear of every achievement.</summary>
    public void Init(string[]? onlySendThoseAchievementsToAnalytics)
    {
        Reload();
        _onlySendThoseAchievementsToAnalytics = onlySendThoseAchievementsToAnalytics;
        _achievements = S.PlayerModel.AchievementManagerModel;
        _achievements.OnAchievementCompleted += OnAchievementCompleted;
        _mediation = S.Mediation;
        _mediation?.OnAdShown += OnAdShown;
    }

    public void Reload()
    {
        _achievements?.OnAchievementCompleted -= OnAchievementCompleted;
        _mediation?.OnAdShown -= OnAdShown;
    }

    public void TutorialCompleted()
    {
        const string Name = "complete_tutorial";
        S.AttributionManager?.InitEvent().SendEvent(Name);
        if (S.GameData.GetConfig("Analytics.IsFacebookEnabled", true))
            S.AnalyticsManager?.Send(Name, null, AnalyticsProviderTypes.Facebook);
    }

    private static void OnAdShown(bool completed, AdShownParameters? ad)
    {
        S.AttributionManager?.InitEvent().SendEvent("complete_rv");
        if (ad is null)
            return;

        S.AttributionManager?.SendAdRevenueEvent(ad.AdPlatform, ad.Currency, ad.Value);
        S.ModelCommandManager.Execute(new AddAdRevenueCommand((int)Math.Round((decimal)ad.Value * RevenueScale)));
    }

    private void OnAchievementCompleted(string achievementId, AchievementData achievementData)
    {
        var name = "complete_" + achievementId;
        S.AttributionManager?.InitEvent().SendEvent(name);
        if (_onlySendThoseAchievementsToAnalytics?.Contains(achievementId) == false)
            return;

        S.AnalyticsManager?.Send(name, null, AnalyticsProviderTypes.None);
        if (achievementId is "World1-30" or "World2-30")
            S.Analytics.Complete(achievementId == "World1-30" ? "130" : "230").Send();
    }
}
