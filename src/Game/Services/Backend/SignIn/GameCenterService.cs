using Drovane.Data;

namespace Drovane.Services;

/// <summary>The sign-in that asks nothing and knows no signing out: every player gets a key card.</summary>
public sealed class GameCenterService : IService
{
    private const string ErrorCategory = "game_center";

    private readonly KeyCard _card = new();

    public bool ServiceReady { get; private set; }

    public bool DestroyOnReload => true;

    public string? PlayerId { get; private set; }

    public string? Alias { get; private set; }

    /// <summary>A secret: the server links with it.</summary>
    public string? Signature { get; private set; }

    public void Initialize()
    {
        if (!_card.IsSignedIn && _card.Read() != SignInStatus.Success)
        {
            S.Log.Info("GameCenterService: LocalAuthenticate failed.");
            S.NakamaService?.OnSocialLoginFailed();
            S.Analytics.Error(ErrorCategory, "LocalAuthenticate").Send();
            return;
        }

        PlayerId = _card.Id;
        Alias = _card.DisplayName;
        Signature = _card.Proof;
        S.Log.Info("GameCenterService: Successfully authenticated with Game Center");
        ServiceReady = true;
        S.NakamaService?.OnSocialLoginSuccess();
    }

    public void InitAchievementCompletedListener()
    {
        var achievements = S.PlayerModel.AchievementManagerModel;
        achievements.OnAchievementCompleted -= OnAchievementCompleted;
        achievements.OnAchievementCompleted += OnAchievementCompleted;
    }

    public void ReportProgress(string achievementId, int currentValue, int goal)
    {
        if (achievementId != "" && PlayerId is not null && goal > 0)
            _card.Stamp(achievementId, (int)(currentValue * 100L / goal));
    }

    public void Reload() => throw new NotSupportedException();

    private void OnAchievementCompleted(string achievementId, AchievementData data) => ReportProgress(data.AppleSocialId, 1, 1);
}
