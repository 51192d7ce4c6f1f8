using Drovane.Screens.Rewards;
using Drovane.Screens.Season;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Equipment;

public sealed class FuseView : ViewBase<FuseViewModel>
{
    private const float FuseAllSeconds = 3.5f;
    private const int FusesPerFrame = 3;
    private const float MachineStopSeconds = 0.3f;
    private const string MachineSound = "FuseMachine";

    // One for each of the next updates: with hundreds of pieces, together they would be felt.
    private readonly Queue<Action> _steps = [];
    private MassFuse? _massFuse;
    private Voice? _machine;
    private float _effectSecondsLeft;

    [Authored(Required = true)] public ItemFlight? Flight { get; init; }
    [Authored("Covers the screen while everything is fused. A press cuts its show short.")] public Widget? Steam { get; init; }

    public override bool NeedInitTopMenuBar => true;

    public override void OnFocus(IViewBase closedView)
    {
        // The shop above may have sold more to merge.
        if (!Context!.IsFusingAll && Context.Cells.Count != S.PlayerModel.EquipmentModel.EquipmentItems.Count)
            Context.Reset();
        if (_massFuse is not null && _machine is { IsPlaying: false })
            _machine = Audio.Loop(MachineSound);
        base.OnFocus(closedView);
    }

    /// <summary>The purses lead to the shop even now. Until the player is back, the machine rests.</summary>
    public override void OnFocusLost(IViewBase openedView)
    {
        base.OnFocusLost(openedView);
        _machine?.Stop(MachineStopSeconds);
    }

    /// <summary>Once everything is to be fused, the way back only hurries it.</summary>
    public override void Close(bool closedWithCloseButton)
    {
        if (closedWithCloseButton && Context!.IsFusingAll)
            SkipEffect();
        else
            base.Close(closedWithCloseButton);
    }

    public override void OnClose()
    {
        _massFuse?.Finish();
        _massFuse = null;
        _machine?.Stop();
        _steps.Clear();
        base.OnClose();
    }

    public void ShowMove(EquipmentItemViewModel cell, FuseSlotViewModel slot)
    {
        var from = ItemFlight.PressedAt;
        UpdateBindings();
        Ui.LayoutNow(this);
        Flight!.Fly(cell, from, cell.AddedToFuse ? slot.MarkerId : "CollectionList", hideUntilThere: cell.AddedToFuse);
        if (Context!.ShowFuseButton)
            TakeFocus(MainButton);
    }

    public void OnFuseClick()
    {
        var model = new FuseEquipmentResultViewModel(Context!.FuseItems.ConvertAll(static cell => cell.Equipment.Uid), Context.Kept!);
        IViewBase? popup = Context.IsNormalFuse
            ? S.ViewManager.Open<FuseEquipmentResultView>(model)
            : S.ViewManager.Open<FuseEquipmentResultDeluxeView>(model);
        popup?.AddCloseListeners(AfterFusing);
    }

    public void OnMassFuseClick() =>
        ConfirmationViewHelpers.Open("MassFuse.Confirmation.Title", "MassFuse.Confirmation.Message", "Popup.Fuse.Title", "Button.Cancel",
            StartMassFuse, picture: "Large/Press");

    public void SkipEffect() => _effectSecondsLeft = 0f;

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.ShowEnergyBar = false;
        model.ShowTitle = model.ShowHard = model.ShowSoft = model.HideOptionsButton = true;
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (_steps.TryDequeue(out var next))
            next();
        else
            FuseOn(seconds);
    }

    private void FuseOn(float seconds)
    {
        if (_massFuse is not { } massFuse)
            return;

        _effectSecondsLeft -= seconds;
        var hasMore = true;
        for (var i = 0; i < FusesPerFrame && hasMore && _effectSecondsLeft <= 0f; i++)
            hasMore = massFuse.Step();
        if (!hasMore)
            EndMassFuse(massFuse);
    }

    private void EndMassFuse(MassFuse massFuse)
    {
        _massFuse = null;
        _machine?.Stop(MachineStopSeconds);
        massFuse.Finish();
        _steps.Enqueue(Context!.Reset);
        _steps.Enqueue(() =>
        {
            Context!.IsFusingAll = false;
            UpdateBindings();
        });
        _steps.Enqueue(() =>
        {
            Audio.Play("FusePop");
            ShowRewards(showRewardsView: true);
        });
        _steps.Enqueue(ShowCompletedTasks);
    }

    private void StartMassFuse()
    {
        _massFuse = new();
        _effectSecondsLeft = FuseAllSeconds;
        _steps.Enqueue(S.ViewManager.Prepare<OpenRewardsView>);
        Context!.IsFusingAll = true;
        _machine = Audio.Loop(MachineSound);
        UpdateBindings();
        TakeFocus(Steam);
    }

    private void AfterFusing()
    {
        if (!IsOpen)
            return;

        Context!.Reset();
        UpdateBindings();
        ShowRewards(showRewardsView: false);
        ShowCompletedTasks();
    }

    private void ShowRewards(bool showRewardsView)
    {
        if (S.PlayerModel.GachaModel.LastGachaResult is { HasRewards: true })
            OpenRewardsViewHelper.ShowRewards(showRewardsView, MainButton);
    }

    private static void ShowCompletedTasks() => SeasonalPassHelpers.ShowCompletedTasksAndAchievementHandling().WrapErrors();
}
