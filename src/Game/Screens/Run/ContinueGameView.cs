using Drovane.Model.Run.Ending;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Run;

/// <summary>Offers a fallen hero another life, for a few seconds.</summary>
public sealed class ContinueGameView : ViewBase<ContinueGameViewModel>
{
    [Authored] public Countdown? Clock { get; init; }

    /// <summary>Hears whether the hero gets up again.</summary>
    public Action<bool>? Callback { get; set; }

    public override bool NeedInitTopMenuBar => true;

    /// <summary>Null when the run has had all its lives.</summary>
    public static ContinueGameView? OpenIfContinueAvailable() =>
        ContinueCoreGameCommand.HasContinueAvailable ? S.ViewManager.Open<ContinueGameView>(new ContinueGameViewModel()) : null;

    /// <summary>While another screen lies above, such as the shop, the offer waits.</summary>
    public void OnTimerOver()
    {
        if (S.ViewManager.GetTopView() == (IViewBase)this)
            Close();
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
        var callback = Callback;
        Callback = null;
        callback?.Invoke(Context is { IsContinued: true });
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        (model.ShowEnergyBar, model.ShowSoft, model.HideOptionsButton, model.ForceHideBackButton) = (false, false, true, true);
        if (Context is { IsRevival: true })
            model.CustomCurrencyHud = Context.CurrencyType;
    }
}
