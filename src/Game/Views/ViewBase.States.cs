namespace Drovane.Views;

// States and the animations between them.
public abstract partial class ViewBase<TModel>
{
    private const string OpenState = "Open";
    private const string ClosedState = "Closed";

    private bool _isClosing;

    public string State { get; private set; } = ClosedState;

    public bool IsOpening { get; private set; }

    public bool IsClosing => _isClosing && IsOpen;

    public UiAnimationSequencer? UiAnimationSequencer { get; private set; }

    public void ResetState(string state, Action? done = null)
    {
        var before = State;
        State = state;
        if (UiAnimationSequencer.Exists())
            UiAnimationSequencer.Change(before, state, done);
        else
            done?.Invoke();
    }

    /// <summary>Goes to a state and waits until that is seen, then goes on to the next one.</summary>
    public async Task SetStateAsync(string state, string? nextState = null)
    {
        SetState(state);
        if (UiAnimationSequencer.Exists())
            await UiAnimationSequencer.WaitAnimationCompleted();
        if (nextState is not null && this.Exists())
            SetState(nextState);
    }

    /// <summary>In that state already, nothing happens and nobody is told.</summary>
    protected void SetState(string state, Action? done = null)
    {
        if (state != State)
            ResetState(state, done);
    }

    /// <summary>An animation that is cut off tells nobody that it is over.</summary>
    protected override void OnDisabled()
    {
        IsOpening = false;
        if (IsClosing)
            S.ViewManager.Close(ViewName);
    }

    void IModelView.ShowState(string state) => SetState(state);
}
