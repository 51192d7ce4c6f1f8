namespace Drovane.Views;

/// <summary>Asks whether the game may count what the player does. Only the developers' tools open it.</summary>
public sealed class AppTrackingConfirmationView : ConfirmationView
{
    public static AppTrackingConfirmationView? Open(Action? positiveCallback = null, Action? negativeCallback = null)
    {
        var view = S.ViewManager.Open<AppTrackingConfirmationView>();
        view?.SetCallbacks(positiveCallback, negativeCallback);
        return view;
    }

    public override void Init()
    {
        base.Init();
        SetContext(new ConfirmationViewModel
        {
            Title = Texts.Get("Popup.ATT.Title"),
            PositiveButtonText = Texts.Get("Button.Allow"),
            NegativeButtonText = Texts.Get("Button.Later"),
        });
    }
}
