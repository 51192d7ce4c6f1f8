namespace Drovane.Views;

/// <summary>A screen, a popup or an overlay. Its layout is the markup file named like its class.</summary>
public abstract partial class ViewBase<TModel> : ViewFrame, IViewBase, IModelView<TModel> where TModel : class
{
    private Scope? _scope;
    private Action? _closeListeners;
    private Widget? _selected;

    public string ViewName => GetType().Name;

    public TModel? Context { get; private set; }

    public virtual string? OverrideTitle { get; set; }

    public bool IsOpen => this.Exists() && S.ReloadManager is not { IsReloading: true } && Maybe.ViewManager?.IsOpen(this) == true;

    public bool IsTopMostMainView => Maybe.ViewManager?.GetTopMainView() == (IViewBase)this;

    public object? GetContext() => Context;

    // The steps of a view's life, in their order. What overrides one calls the base too.

    /// <summary>At every opening, before the model is set. Inside another view: once.</summary>
    public virtual void Init()
    {
        _scope = Get<Scope>();
        UiAnimationSequencer = Get<UiAnimationSequencer>();
        State = ClosedState;
        IsOpening = false;
        _isClosing = false;
        _isHeld = false;
        ThawBindings();
    }

    /// <summary>Shows another model.</summary>
    public virtual void SetContext(object? context)
    {
        Context = (TModel?)context;
        _scope ??= Get<Scope>();
        if (!_isHeld)
            ShowContext();
        if (context is ViewModelBase model)
            model.View = this;
    }

    public virtual void OnOpen()
    {
        IsOpening = true;
        _closeListeners = null;
        SetState(OpenState, OnOpenAnimationDone);
        TakeTopBar();
        TakeFocus(WantedFocus);
    }

    protected virtual void OnOpenAnimationDone()
    {
        IsOpening = false;
        Maybe.ViewManager?.UpdateVisibility();
        if (Ui.Selected is { } selected && Ui.CanReach(selected))
            return;

        // Lists in lists have their cells only now.
        TakeFocus(WantedFocus);
        // Others stay empty, and what lies behind this view can't be pressed.
        if (TakesKeys && Ui.Selected?.Object.IsBelow(Object) != true)
            Ui.FindFocus();
    }

    /// <summary>A view above this one has opened.</summary>
    public virtual void OnFocusLost(IViewBase openedView)
    {
        _selected = Ui.Selected is { } selected && IsOnScreenOf(selected.Object) ? selected : null;
        if (openedView is { ViewType: ViewType.MainView, NeedInitTopMenuBar: false })
            GiveTopBarBack();
    }

    public void ForgetFocus() => _selected = null;

    /// <summary>A view above this one has closed.</summary>
    public virtual void OnFocus(IViewBase closedView)
    {
        TakeTopBar();
        UpdateBindings();
        TakeFocus(_selected is { Object.ActiveInScene: true } ? _selected : WantedFocus);
    }

    public void Close() => Close(false);

    public virtual void Close(bool closedWithCloseButton)
    {
        _isClosing = true;
        FreezeBindings();
        SetState(ClosedState, OnCloseAnimationDone);
        Maybe.ViewManager?.UpdateVisibility();
    }

    protected virtual void OnCloseAnimationDone()
    {
        IsOpening = false;
        Maybe.ViewManager?.Close(ViewName);
    }

    public virtual void OnClose()
    {
        var listeners = _closeListeners;
        _closeListeners = null;
        listeners?.Invoke();
        (Context as ViewModelBase)?.OnClose();
        GiveTopBarBack();
    }

    // What others ask of it.

    public void ForceClose()
    {
        Close(false);
        UiAnimationSequencer?.Skip();
    }

    public IViewBase GetTopLevelView()
    {
        IViewBase top = this;
        for (var o = Object.Parent; o is not null; o = o.Parent)
            top = o.Get<IViewBase>() ?? top;
        return top;
    }

    public void CloseTopLevelView(bool closedWithCloseButton) => GetTopLevelView().Close(closedWithCloseButton);

    public void AddCloseListeners(Action? callback) => _closeListeners += callback;

    /// <summary>For close buttons: a view that is still appearing stays.</summary>
    public void OnCloseClick()
    {
        if (GetTopLevelView() is { IsOpening: false } top)
            top.Close(closedWithCloseButton: true);
    }

    public async Task WaitForPopupToCloseAsync()
    {
        while (IsOpen)
            await Wait.EndOfFrame;
    }

    // The page of a tab and the top bar are views beside this one, and belong to it.
    private bool IsOnScreenOf(SceneObject o) => o.IsBelow(Object)
        || o.GetAbove<IViewBase>()?.GetTopLevelView() is { ViewType: ViewType.TabContent or ViewType.MainViewOverlay };

    // The first press of Enter already finds something to press. It stands out only for those who play by keys or gamepad.
    protected void TakeFocus(Widget? control)
    {
        if (TakesKeys && control is not null)
            Ui.Focus(control);
    }
}
