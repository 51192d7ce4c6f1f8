using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Screens.TopBar;
using Drovane.Services;

namespace Drovane.Screens.Season;

/// <summary>The pass: album and tasks, beside the two main prizes that take turns.</summary>
public sealed class SeasonalPassView : ViewBase<SeasonalPassViewModel>
{
    private const string TutorialId = "SeasonalPass";
    private const float PrizeSeconds = 6f;
    private const float FadeSeconds = 0.5f;

    private float _prizeTime;

    [Authored("Shows the main prize of the paid track.", Required = true)] public Widget? Prize { get; init; }
    [Authored("Shows that of the super track.", Required = true)] public Widget? PrizeSuper { get; init; }

    public override bool NeedInitTopMenuBar => true;

    private static SeasonalPassModel Pass => S.PlayerModel.SeasonalPassModel;

    public override void Init()
    {
        base.Init();
        _prizeTime = 0f;
        S.ModelCommandManager.Execute(new UpdateSeasonalPassCommand(), updateUiBinders: false);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        var isNewSeason = Pass.IsNewSeason;
        if (isNewSeason)
            S.ModelCommandManager.Execute(new MarkItemsViewedCommand(SeasonalPassModel.NewItemsType, SeasonalPassModel.NewSeasonNewItemId));

        if (S.TutorialManager is { } tutorials && !tutorials.HasCompletedTutorial(TutorialId))
            tutorials.StartTutorial(TutorialId);
        else if (isNewSeason && FeatureSwitch.IsEnabled("ShowSeasonalPassBuyOnNewSeason"))
            ShowBuyPopupAfterNewSeason().WrapErrors();
    }

    public override void OnClose()
    {
        base.OnClose();
        if (S.ReloadManager is { IsReloading: true })
            return;

        if (Context is { IsTasksTab: true })
            Context.Tasks?.MarkViewed();
        if (Pass.CanSwitchToNewSeason())
            S.ModelCommandManager.Execute(new UpdateSeasonalPassCommand());
    }

    public void OnTabChanged()
    {
        var (model, wasTasks) = (Context!, Context!.IsTasksTab);
        model.Tab = GetBelow<Tabs>()!.SelectedIndex;
        if (wasTasks && !model.IsTasksTab)
            model.Tasks?.MarkViewed();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Run(FollowCalendar());
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        const float turn = PrizeSeconds + FadeSeconds;
        _prizeTime = Context?.MainPrizeSuper is null ? 0f : (_prizeTime + seconds) % (2f * turn);
        var faded = Math.Max(0f, (_prizeTime % turn - PrizeSeconds) / FadeSeconds);
        var super = _prizeTime < turn ? faded : 1f - faded;
        // One leaves before the other comes: their names stand in the same place.
        PrizeSuper!.Alpha = Math.Max(0f, 2f * super - 1f);
        Prize!.Alpha = Math.Max(0f, 1f - 2f * super);
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.ShowHard = model.ShowSoft = model.ShowEnergyBar = model.HideOptionsButton = true;
        model.ShowTitle = false;
        model.SetCustomCurrencyHud(CurrencyType.SeasonalPassToken);
    }

    // A task left uncollected holds the new day back.
    private IEnumerator<Wait> FollowCalendar()
    {
        while (true)
        {
            yield return Wait.Real(1f);
            GetBelow<SeasonalPassTaskListView>()?.OnTaskTimeEnded();
            var isDue = Pass.GetCurrentSeason() != Pass.SeasonalPassData || Pass.CanStartNewDailyTasks() || Pass.CanStartNewSeasonTasks();
            if (isDue && OnlineState.IsClockConfirmed && S.ViewManager.GetTopView() == (IViewBase)this)
                S.ModelCommandManager.Execute(new UpdateSeasonalPassCommand());
        }
    }

    private async Task ShowBuyPopupAfterNewSeason()
    {
        await Wait.Frames(3).Within(Lifetime);
        if (IsOpen && !IsClosing && !Pass.AllPassPurchased)
            SeasonPassConfirmPurchaseView.Open(isAutoOpened: true);
    }
}
