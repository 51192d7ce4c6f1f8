using Drovane.Model.LiveOps;
using Drovane.Services;

namespace Drovane.Screens.MainMenu;

/// <summary>What the lobby says of the seasonal pass. Until the server has told the time, that is its name and an empty bar.</summary>
internal static class SeasonLeaflet
{
    public static bool SeasonPassActiveOrUpcoming => !OnlineState.IsClockConfirmed || !Pass.NoActiveSeason || TimeToNextSeason > 0;

    public static bool SeasonPassIsNewSeason => IsRunning && Pass.IsNewSeason;

    public static bool SeasonPassHasNewTask => IsRunning && (IsNew(SeasonalPassModel.DailyTask) || IsNew(SeasonalPassModel.SeasonTask));

    public static int SeasonalPassNotificationNumber =>
        IsRunning ? Pass.GetPassRewardsNumberToCollect() + Pass.GetTasksNumberToCollect() : 0;

    private static SeasonalPassModel Pass => S.PlayerModel.SeasonalPassModel;

    private static bool IsRunning => OnlineState.IsClockConfirmed && Pass is { NoActiveSeason: false, SeasonalPassData: not null };

    private static bool IsUpcoming => OnlineState.IsClockConfirmed && Pass.NoActiveSeason;

    private static long TimeToNextSeason => SeasonalPassModel.GetNextSeasonStartTime();

    public static string Note()
    {
        if (IsUpcoming)
            return Texts.Get("MainMenu.Pass.StartsIn{Time}", LobbyLeaflets.TimeLeft(TimeToNextSeason));

        return SeasonPassIsNewSeason ? Texts.Get("MainMenu.Pass.New") : IsRunning ? LobbyLeaflets.TimeLeft(Pass.GetTimeLeft())
            : "";
    }

    public static (float, string)? Progress()
    {
        if (IsUpcoming || SeasonPassIsNewSeason)
            return null;
        if (!IsRunning)
            return (0f, "");

        var (last, next) = Pass.GetNextTokenGoal();
        return (next > last ? Math.Clamp((float)(Pass.Tokens - last) / (next - last), 0f, 1f) : 1f, $"{Pass.Tokens} / {next}");
    }

    private static bool IsNew(string kindOfTask) => S.PlayerModel.NewItemsModel.IsNewItem(SeasonalPassModel.NewItemsType, kindOfTask);
}
