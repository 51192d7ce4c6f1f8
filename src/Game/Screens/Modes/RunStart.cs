using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Run.Flow;

namespace Drovane.Screens.Modes;

/// <summary>What the Play buttons of all modes share.</summary>
internal static class RunStart
{
    public const string RechargeView = "BuyRechargingCurrencyOrWatchAdView";
    public const string NetworkError = "Error.Network";

    public static bool IsOnline => S.InternetReachability is { IsInternetConfirmed: true };

    /// <summary>False also while the last run isn't paid out: a new one would take its place.</summary>
    public static async Task<bool> PrepareAsync(int worldId) =>
        S.PlayerModel.CoreGameModel is not { CanCollectRunRewards: true } && await DrovaneNextStateHelper.EnsureBundleDownloaded(worldId);

    /// <summary>For runs that others will read of. Asked before anything is paid.</summary>
    public static async Task<bool> EnsureNameAsync()
    {
        await EnterNameView.OpenEnterNameIfNeededAsync();
        return EnterNameView.HasName;
    }

    /// <summary>Others read only of events that have a ranking.</summary>
    public static async Task<bool> EnsureNameForAsync(LiveEventData? liveEvent) =>
        liveEvent is null or { Leaderboard: "" } || await EnsureNameAsync();

    /// <summary>Says why not, over the control that was pressed.</summary>
    public static ModelCommandErrorType Refuse(string textId, params object?[] args)
    {
        S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get(textId, args), Ui.Selected.OrNull());
        return ModelCommandErrorType.Error;
    }

    public static bool CheckOnline()
    {
        if (!IsOnline)
            Refuse(NetworkError);
        return IsOnline;
    }
}
