using Drovane.Screens.Rewards;
using Drovane.Screens.Season;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Equipment;

public sealed class FuseView : ViewBase<FuseViewModel>
{
    private const float FuseAllSeconds = 3.5f;
    private const int FusesPerFrame = 3;

    private MassFuse? _massFuse;
    private float _effectSecondsLeft;

    [Authored(Required = true)] public ItemFlight? Flight { get; init; }
    [Authored("Covers the screen while everything is fused. A press cuts its show short.")] public Widget? Steam { get; init; }

    public override bool NeedInitTopMenuBar => true;

    public override void OnClose()
    {
        _massFuse?.Finish();
        _massFuse = null;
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
        popup?.AddCloseListeners(() => AfterFusing(showRewardsView: false));
    }

    public void OnMassFuseClick() =>
        ConfirmationViewHelpers.Open("MassFuse.Confirmation.Title", "MassFuse.Confirmation.Message", "Button.Ok", "Button.Cancel", StartMassFuse);

    public void SkipEffect() => _effectSecondsLeft = 0f;

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.ShowEnergyBar = false;
        model.ShowTitle = model.ShowHard = model.ShowSoft = model.HideOptionsButton = true;
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (_massFuse is not { } massFuse)
            return;

        _effectSecondsLeft -= seconds;
        var hasMore = true;
        for (var i = 0; i < FusesPerFrame && hasMore && _effectSecondsLeft <= 0f; i++)
            hasMore = massFuse.Step();
        if (hasMore)
            return;

        _massFuse = null;
        Audio.Play("FusePop");
        S.PlayerModel.GachaModel.LastGachaResult = massFuse.Finish();
        AfterFusing(showRewardsView: true);
    }

    private void StartMassFuse()
    {
        _massFuse = new();
        _effectSecondsLeft = FuseAllSeconds;
        Context!.IsFusingAll = true;
        Audio.Play("FuseInProgress");
        UpdateBindings();
        TakeFocus(Steam);
    }

    private void AfterFusing(bool showRewardsView)
    {
        if (!IsOpen)
            return;

        Context!.IsFusingAll = false;
        Context.Reset();
        UpdateBindings();
        if (S.PlayerModel.GachaModel.LastGachaResult is { HasRewards: true })
            OpenRewardsViewHelper.ShowRewards(showRewardsView, MainButton);
        SeasonalPassHelpers.ShowCompletedTasksAndAchievementHandling().WrapErrors();
    }
}
