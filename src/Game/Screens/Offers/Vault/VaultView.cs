using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Offers;

/// <summary>Five offers, each with a pipe to the safe. A purchase fills its pipe, turns its valve and raises the gauge.</summary>
public sealed class VaultView : OfferView<VaultViewModel>
{
    private Tween? _filling;

    [Authored("Seconds that a pipe takes to fill.")] public float AnimationDurationPipe { get; init; } = 1.2f;
    [Authored("Seconds from the valve to the gauge.")] public float AnimationDurationValve { get; init; } = 0.5f;

    /// <summary>Whoever has emptied a safe whose time is over finds the next one in the lobby.</summary>
    public override void OnClose()
    {
        _filling?.Kill();
        var isDone = Context is { IsCollected: true, TimeLeft: 0 };
        base.OnClose();
        if (isDone && S.ReloadManager is not { IsReloading: true })
            S.ModelCommandManager.Execute(new InitLiveOpsCommand());
    }

    /// <summary>Shows at once what has been bought.</summary>
    public void StopPipeAnimation()
    {
        _filling?.Kill();
        Context?.InitPipes();
    }

    public async Task OnBuySuccess(VaultOfferViewModel offer)
    {
        await OpenRewardsViewHelper.ShowRewardsAsync();
        if (IsOpen && Context!.Offers.Contains(offer))
            AnimatePipe(offer);
    }

    private void AnimatePipe(VaultOfferViewModel offer)
    {
        Context!.SelectNextOffer();
        Show("VaultFill", () => offer.PipeFill = 1f);
        _filling = Tween.Row().Gap(AnimationDurationPipe).Call(() => Show("VaultValve", () => offer.IsValveOpen = true))
            .Gap(AnimationDurationValve).Call(() => Show("VaultFill", Context.InitPipes)).Real();
    }

    private void Show(string sound, Action change)
    {
        Audio.Play(sound);
        change();
        UpdateBindings();
    }
}
