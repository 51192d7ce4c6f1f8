using Drovane.Screens.Tutorial;

namespace Drovane.Screens.Rewards;

/// <summary>
/// Opens a chest, shows a card for each press, and then all of them. What moves is left to its <see cref="RevealStage"/>.
/// </summary>
public sealed class OpenRewardsView : ViewBase<OpenRewardsViewModel>
{
    [Authored("The chest, the card and the light.", Required = true)] public RevealStage? Stage { get; init; }

    public override void OnOpen()
    {
        base.OnOpen();
        if (Context is not { } model)
            return;

        if (Stage!.SetUp(model))
            Stage.OpenChest(ShowRewardDetail);
        else if (model.ShowIndividualRewards || model.ShowChest)
            ShowRewardDetail();
        else
            ShowSummary();
    }

    /// <summary>A press anywhere: ends what moves, and goes on.</summary>
    public void OnPointerClick()
    {
        if (Context is not { } model || IsClosing)
            return;

        var phase = model.Phase;
        var isWorthALook = phase is RevealPhase.OpenChest or RevealPhase.ShowSummary || model.CurrentReward is { HasAnticipation: true };
        if (Stage!.Skip() && isWorthALook)
            return;

        if (phase == RevealPhase.ShowSummary)
        {
            if (!TutorialManager.WaitsForTapIn(this))
                Close();
        }
        else if (model.NeedRewardConversion)
            ConvertReward();
        else if (model.ItemsRemainingNumber > 0)
        {
            model.ShowNextReward();
            ShowRewardDetail();
        }
        else if (model.NeedsSummary)
            ShowSummary();
        else
            Close();
    }

    public void SkipAll() => ShowSummary();

    /// <summary>Back skips to the summary first, so that nothing is won unseen.</summary>
    public override void Close(bool closedWithCloseButton)
    {
        var isAllSeen = Context is null or { Phase: RevealPhase.ShowSummary } or
            { IsRevealing: true, NeedsSummary: false, NeedRewardConversion: false };
        if (closedWithCloseButton && !isAllSeen)
            ShowSummary();
        else
            base.Close(closedWithCloseButton);
    }

    public override void OnClose()
    {
        var pityItem = Context?.PityItem;
        Stage!.Stop();
        base.OnClose();
        RewardsAftermath.RunAsync(pityItem).WrapErrors();
    }

    protected override void OnClick(PointerEvent e) => OnPointerClick();

    private void ShowRewardDetail()
    {
        Context!.Phase = RevealPhase.ShowReward;
        UpdateBindings();
        Stage!.ShowCard(Context.CurrentReward!);
    }

    private void ConvertReward()
    {
        Context!.Phase = RevealPhase.ShowRewardConvert;
        Context.ConvertReward();
        UpdateBindings();
        Stage!.TurnCardInto(Context.CurrentReward!);
    }

    private void ShowSummary()
    {
        Stage!.Stop();
        Context!.OnShowSummary();
        UpdateBindings();
        Stage.ShowSummary(Context);
        TakeFocus(MainButton);
    }
}
