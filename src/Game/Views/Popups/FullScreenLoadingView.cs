namespace Drovane.Views;

public sealed class FullScreenLoadingViewModel(string? messageId = null, bool showCloseButton = false) : ViewModelBase
{
    public string Message { get; } = string.IsNullOrEmpty(messageId) ? "" : Texts.Get(messageId);

    public bool ShowCloseButton { get; } = showCloseButton;

    public Action? CallbackTimeOutNotCountingTimeOutsideApp { get; set; }

    public double TimeForTimeOutNotCountingTimeOutsideApp { get; private set; }

    /// <summary>Calls once, after that much game time.</summary>
    public void SetTimeOutNotCountingTimeOutsideApp(Action callback, float seconds)
    {
        CallbackTimeOutNotCountingTimeOutsideApp = callback;
        TimeForTimeOutNotCountingTimeOutsideApp = Time.Now + seconds;
    }

    public override void OnClose() => CallbackTimeOutNotCountingTimeOutsideApp = null;
}

/// <summary>Holds off all input while something takes its time. A short wait is not seen at all.</summary>
public sealed class FullScreenLoadingView : ViewBase<FullScreenLoadingViewModel>
{
    /// <summary>One that is open keeps its message.</summary>
    public static void Open(string? messageId = null) =>
        Maybe.ViewManager?.OpenIfNotOpen<FullScreenLoadingView>(new FullScreenLoadingViewModel(messageId));

    public static void CloseNow() => Maybe.ViewManager?.Close<FullScreenLoadingView>();

    public override void SetContext(object? context)
    {
        base.SetContext(context);
        AndroidBackButtonEnabled = Context is { ShowCloseButton: true };
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (Context?.CallbackTimeOutNotCountingTimeOutsideApp is not { } callback
            || Time.Now < Context.TimeForTimeOutNotCountingTimeOutsideApp)
            return;

        Context.CallbackTimeOutNotCountingTimeOutsideApp = null;
        callback();
    }
}
