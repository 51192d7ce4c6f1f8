using Drovane.Model.Run;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Run;

/// <summary>Offers a fallen hero another life, for a few seconds.</summary>
public sealed class ContinueGameView : ViewBase<ContinueGameViewModel>
{
    [Authored] public Countdown? Clock { get; init; }

    [Authored("Has the focus when the player cannot pay.")] public Button? GiveUp { get; init; }

    public override bool NeedInitTopMenuBar => true;

    /// <summary>Whether the hero gets up again. Nobody is asked when the run has had all its lives.</summary>
    public static async Task<bool> OfferAsync()
    {
        if (!ContinueCoreGameCommand.HasContinueAvailable)
            return false;

        var model = new ContinueGameViewModel();
        if (S.ViewManager.Open<ContinueGameView>(model) is { } view)
            await view.WaitForPopupToCloseAsync();
        return model.IsContinued;
    }

    /// <summary>While another screen lies above, such as the shop, the offer waits.</summary>
    public void OnTimerOver()
    {
        if (S.ViewManager.GetTopView() == (IViewBase)this)
            Close();
    }

    public override void OnOpen()
    {
        base.OnOpen();
        if (Context is { CanAfford: false })
            TakeFocus(GiveUp);
    }

    public override void OnFocus(IViewBase closedView)
    {
        base.OnFocus(closedView);
        Clock?.Restart();
    }

    public override void OnClose()
    {
        base.OnClose();
        S.ViewManager.Close<MenuTopBarView>();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        (model.ShowEnergyBar, model.ShowSoft, model.HideOptionsButton, model.ForceHideBackButton) = (false, false, true, true);
        if (Context is { IsRevival: true })
            model.CustomCurrencyHud = Context.CurrencyType;
    }
}
