using Drovane.Screens.Rewards;

namespace Drovane.Screens.Offers;

/// <summary>Parcels that are taken in order. The row slides on after each.</summary>
public sealed class GiftPathView : OfferView<GiftPathViewModel>
{
    private const float PauseSeconds = 0.25f;
    private const float SlideSeconds = 0.3f;

    private Tween? _slide;

    [Authored("The row of steps.", Required = true)] public Widget? OffersContainer { get; init; }
    [Authored("From one step to the next.")] public float StepWidth { get; init; } = 252f;

    public override void OnClose()
    {
        _slide?.Kill();
        OffersContainer!.X = 0f;
        base.OnClose();
    }

    public async Task OnCollected()
    {
        var path = Context;
        await OpenRewardsViewHelper.ShowRewardsAsync();
        if (IsOpen && Context == path)
            _slide = Tween.Value(() => OffersContainer!.X, x => OffersContainer!.X = x, -StepWidth, SlideSeconds)
                .Delay(PauseSeconds).Real().Then(OnCollectedMoveAwayCompleted);
    }

    private void OnCollectedMoveAwayCompleted()
    {
        OffersContainer!.X = 0f;
        Context!.Init();
        UpdateBindings();
    }
}
