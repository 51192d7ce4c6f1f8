using Drovane.Model.Features;
using Drovane.Screens.Events;
using Drovane.Screens.Modes;
using Drovane.Screens.TopBar;
using Drovane.Social;

namespace Drovane.Screens.Leagues;

/// <summary>A league's board. The player's row stays in sight, and rises when he has bettered his rank.</summary>
public sealed class LeagueView : ViewBase<LeagueViewModel>
{
    private const float LiftedScale = 1.08f;
    private const float StepSeconds = 0.5f;
    private const float ScrollSeconds = 1f;
    private const float RowHeight = 84f;
    private const float LineHeight = 44f;

    [Authored("The rows.", Required = true)] public ItemList Rows { get; init; } = null!;

    [Authored("A copy of the player's row that rises over the others.", Required = true)] public Widget Riser { get; init; } = null!;

    public override bool NeedInitTopMenuBar => true;

    public override string? OverrideTitle => Context?.Title;

    public static IViewBase? ShowTutorialPopup() => S.ViewManager.Open<TutorialFullscreenInfoPicturesView>(
        new TutorialFullscreenInfoPicturesViewModel("Popup.LeagueIntro.EoC.Title",
            ["LeagueIntroEoC1", "LeagueIntroEoC2", "LeagueIntroEoC3"],
            ["Popup.LeagueIntro.EoC.Text1", "Popup.LeagueIntro.EoC.Text2", "Popup.LeagueIntro.EoC.Text3"]));

    public override void OnOpen()
    {
        base.OnOpen();
        Riser.Visible = false;
        FindOwnRowAsync(Context!).WrapErrors();
    }

    public void OnLeagueInfoClick()
    {
        if (Context!.League is { CurrentCycleData: { } cycle } league)
            S.ViewManager.Open<LeaguesListView>(new LeaguesListViewModel(cycle, league.CurrentDivision));
    }

    public void OnClickHelp() => ShowTutorialPopup();

    /// <summary>To where its scores are made, unless the player came from there.</summary>
    public void OnPlayClick()
    {
        var (league, isFromGame) = (Context!.League, Context.SimpleLeaderBoardVersion);
        Close();
        // Of a cycle that has ended, the lobby shows the result first.
        if (isFromGame || league.TournamentEnded || S.ViewManager.IsOpen<WorldSelectionView>() || S.ViewManager.IsOpen<LiveEventsView>())
            return;

        if (league is EoCLeague)
            WorldSelectionView.Open(WorldSelectionViewModel.TabEndlessTowerIndex);
        else if (league is ArenaPvPLeague)
            WorldSelectionView.Open(WorldSelectionViewModel.TabArenaPvPIndex);
        else
            LiveEventsView.Open(S.GameData.GetLiveEvent(league.Id));
    }

    public void OnTournamentEnded()
    {
        if (Context is { SimpleLeaderBoardVersion: false })
            LeagueUiHelpers.CheckLeaguesStatus(checkBetterRanking: false).WrapErrors();
    }

    public void OnShowNewRanking() => NewScoreAsync(Context!.League.NewScore).WrapErrors();

    public async Task NewScoreAsync(long newScore)
    {
        if (Context is not { LocalPlayerViewModel: { } own } board)
            return;

        // Noted at once: whoever leaves before the row has arrived isn't shown it again.
        var rank = board.GetPositionFor(newScore);
        board.League.CurrentPlayerRanking = rank;
        board.League.CurrentFormattedPlayerScore = board.League.GetFormattedScore(newScore, totalScore: true);
        if (!await StaysOpenFor(board, StepSeconds))
            return;

        board.SetLocalPlayerScore(newScore);
        UpdateBindings();
        if (rank != own.Position)
            await RiseAsync(board, own, rank);
    }

    internal static void ShowTitleAlone(MenuTopBarViewModel model, bool hidesBack)
    {
        model.ShowTitle = model.HideOptionsButton = true;
        model.ShowEnergyBar = model.ShowHard = model.ShowSoft = false;
        model.ForceHideBackButton = hidesBack;
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model) =>
        ShowTitleAlone(model, Context is { SimpleLeaderBoardVersion: true });

    private async Task FindOwnRowAsync(LeagueViewModel board)
    {
        Rows.Pin(board.LocalPlayerViewModel);
        await Wait.Frame;
        if (!Shows(board))
            return;

        if (board.LocalPlayerViewModel is { } own)
        {
            Rows.ScrollTo(Rows.IndexOf(own));
        }
        else if (board is { League.HasStartedLeagueMode: true, IsLocalPlayerHidden: false }
            && FeatureSwitch.IsEnabled("FixLeagueViewNullPointer"))
        {
            // The server lists every player from his joining on, so this board is not his.
            S.FlyToUiManager?.AddFloatingTextToUi(Texts.Get("Error.Network"));
            Close();
        }
    }

    private async Task RiseAsync(LeagueViewModel board, LeaguePlayerViewModel own, int rank)
    {
        var goal = board.PlayerViewModels.FindIndex(row => row.Position == rank);
        Rows.Pin(null);
        Riser.Top = TopOf(board, Rows.IndexOf(own));
        Riser.Visible = own.IsRising = true;
        UpdateBindings();
        _ = Tween.Scale(Riser.Object, LiftedScale, StepSeconds).Real();
        Rows.ScrollTo(goal, seconds: ScrollSeconds);
        if (!await StaysOpenFor(board, ScrollSeconds))
            return;

        _ = Tween.Value(() => Riser.Top ?? 0f, top => Riser.Top = top, TopOf(board, goal), StepSeconds).Real();
        if (!await StaysOpenFor(board, StepSeconds))
            return;

        board.LocalPlayerNewScore(rank, own.Score);
        UpdateBindings();
        _ = Tween.Scale(Riser.Object, 1f, StepSeconds).Ease(Ease.OutBack).Real();
        if (!await StaysOpenFor(board, StepSeconds))
            return;

        Riser.Visible = own.IsRising = false;
        Rows.Pin(own);
        UpdateBindings();
    }

    // Worked out, because a row that is out of sight has no cell to ask.
    private float TopOf(LeagueViewModel board, int index)
    {
        var hidden = Math.Max(0f, HeightOf(board.PlayerViewModels.Count) + Rows.Pad - Rows.Space - Rows.Rect.Height);
        return HeightOf(index) - (1f - Rows.Offset) * hidden;

        float HeightOf(int rows) =>
            Rows.Pad + board.PlayerViewModels.Take(rows).Sum(row => (row.IsSeparationLine ? LineHeight : RowHeight) + Rows.Space);
    }

    private bool Shows(LeagueViewModel board) => IsOpen && Context == board;

    private async Task<bool> StaysOpenFor(LeagueViewModel board, float seconds)
    {
        await Wait.Real(seconds);
        return Shows(board);
    }
}
