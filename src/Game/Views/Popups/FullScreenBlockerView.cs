namespace Drovane.Views;

/// <summary>Lies unseen over an animation and turns the first press into a call, such as to skip it.</summary>
public sealed class FullScreenBlockerView : ViewBase<EmptyViewModel>
{
    public Action? Callback { get; set; }

    public void OnPress()
    {
        var callback = Callback;
        Callback = null;
        callback?.Invoke();
        Close();
    }
}
