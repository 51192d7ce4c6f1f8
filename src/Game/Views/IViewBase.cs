namespace Drovane.Views;

/// <summary>A view as others see it, whatever model it shows.</summary>
public interface IViewBase : IModelView
{
    SceneObject Object { get; }

    /// <summary>The name of its class, by which it is opened.</summary>
    string ViewName { get; }

    ViewType ViewType { get; }

    bool DeleteOnClose { get; }

    bool KeepActiveWhenBuried { get; }

    bool AndroidBackButtonEnabled { get; }

    bool Dims { get; }

    int? SortOrderOverride { get; }

    bool NeedInitTopMenuBar { get; }

    /// <summary>The title for the top bar in place of the usual one.</summary>
    string? OverrideTitle { get; }

    /// <summary>The button that goes on with it.</summary>
    Widget? MainButton { get; }

    /// <summary>Higher ones are drawn on top. The view manager decides.</summary>
    int Order { get; set; }

    /// <summary>"Closed", "Open", or one that the model named.</summary>
    string State { get; }

    /// <summary>Listed by the view manager: from the call that opens it to the end of its closing.</summary>
    bool IsOpen { get; }

    /// <summary>Still appearing.</summary>
    bool IsOpening { get; }

    /// <summary>Still open, but on its way out.</summary>
    bool IsClosing { get; }

    UiAnimationSequencer? UiAnimationSequencer { get; }

    object? GetContext();

    void OnOpen();

    void OnClose();

    void OnFocus(IViewBase closedView);

    void OnFocusLost(IViewBase openedView);

    /// <summary>Whoever comes back to it finds the button that goes on, not the one that led away.</summary>
    void ForgetFocus();

    /// <summary>Begins to close.</summary>
    void Close(bool closedWithCloseButton = false);

    /// <summary>Closes at once.</summary>
    void ForceClose();

    /// <summary>The outermost view around this one, or itself.</summary>
    IViewBase GetTopLevelView();

    void CloseTopLevelView(bool closedWithCloseButton);

    /// <summary>Calls once when the view closes. Those added before it is opened are forgotten.</summary>
    void AddCloseListeners(Action? callback);

    /// <summary>Done once the view is no longer open, however that came about.</summary>
    Task WaitForPopupToCloseAsync();

    void UpdateBindings();

    /// <summary>Plays the way to a state, also when it is in that state already.</summary>
    void ResetState(string state, Action? done = null);
}
