using Drovane.Data;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Drovane.Services;

/// <summary>The sign-in that the player switches on and off himself.</summary>
public sealed class PlayGamesService : IService
{
    public const string AutomaticSignInPreference = "SettingsAutomaticSocialSignIn";

    private readonly KeyCard _card = new();
    private readonly TaskCompletionSource<bool> _firstAnswer = new();

    public bool ServiceReady { get; private set; }

    public bool DestroyOnReload => true;

    public string? DisplayName { get; private set; }

    public string? UserId { get; private set; }

    /// <summary>A secret: the server links with it.</summary>
    public string? Token { get; private set; }

    public string? GoogleId { get; private set; }

    /// <summary>The latest attempt has answered.</summary>
    public bool IsResult { get; private set; }

    public bool IsSignedIn => _card.IsSignedIn;

    /// <param name="isForced">The player has asked for it, so he may be asked something in turn.</param>
    public void Initialize(bool isForced)
    {
        if (!isForced && !S.PlayerPrefs.GetBool(AutomaticSignInPreference, true))
        {
            _firstAnswer.TrySetResult(false);
            S.NakamaService?.OnSocialLoginFailed();
            return;
        }

        SetAutomatic(true);
        IsResult = false;
        AuthenticateAsync(isForced).WrapErrors();
    }

    public void Reconnect() => Initialize(isForced: true);

    public void Disconnect()
    {
        SetAutomatic(false);
        _card.SignOut();
    }

    public void InitAchievementCompletedListener()
    {
        var achievements = S.PlayerModel.AchievementManagerModel;
        achievements.OnAchievementProgress -= OnAchievementProgress;
        achievements.OnAchievementProgress += OnAchievementProgress;
    }

    public void ReportProgress(string achievementId, int progress, int totalSteps)
    {
        if (ServiceReady && totalSteps > 0)
            _card.Stamp(achievementId, (int)(progress * 100L / totalSteps));
    }

    public async Task ReportCompletedAchievements()
    {
        if (!ServiceReady && !await _firstAnswer.Task)
        {
            S.Log.Info("PlayGamesService: Failed to initialize, not reporting achievements");
            return;
        }

        var achievements = S.PlayerModel.AchievementManagerModel;
        foreach (var row in S.GameData.Achievements.Where(row => row.GoogleSocialId != ""))
            if (achievements.IsAchievementCompleted(row.Id) || achievements.IsAchievementCollected(row.Id))
                ReportProgress(row.GoogleSocialId, row.Value, row.Value);
    }

    public void Reload() => throw new NotSupportedException();

    private static void SetAutomatic(bool isOn)
    {
        if (S.PlayerPrefs.GetBool(AutomaticSignInPreference, true) == isOn)
            return;

        S.PlayerPrefs.SetBool(AutomaticSignInPreference, isOn);
        S.PlayerPrefs.Save();
    }

    private async Task AuthenticateAsync(bool mayPrompt) => OnLocalAuthenticateResult(await _card.AuthenticateAsync(mayPrompt));

    private void OnLocalAuthenticateResult(SignInStatus status)
    {
        IsResult = true;
        if (status == SignInStatus.Success)
            TakeIdentity();
        _firstAnswer.TrySetResult(status == SignInStatus.Success);
        if (status == SignInStatus.Success)
        {
            S.NakamaService?.OnSocialLoginSuccess();
            return;
        }

        S.Log.Info(status == SignInStatus.Canceled ? "PlayGamesService: Login canceled" : $"PlayGamesService: Login failed with {status}");
        if (status == SignInStatus.Canceled)
            SetAutomatic(false);
        S.NakamaService?.OnSocialLoginFailed();
    }

    private void TakeIdentity()
    {
        Token = _card.Token;
        DisplayName = _card.DisplayName;
        UserId = _card.Id;
        ServiceReady = true;
        try
        {
            GoogleId = (string?)JObject.Parse(JsonWebTokenDecode.Decode(Token))["sub"];
            S.Log.Info("PlayGamesService: GID " + GoogleId);
        }
        catch (Exception error) when (error is JsonException or FormatException or ArgumentException)
        {
            S.Log.Error("Failed to decode JWT");
        }
    }

    private void OnAchievementProgress(string achievementId, AchievementData data, int currentProgress, int totalProgress)
    {
        if (data.GoogleSocialId != "")
            ReportProgress(data.GoogleSocialId, currentProgress, totalProgress);
    }
}
