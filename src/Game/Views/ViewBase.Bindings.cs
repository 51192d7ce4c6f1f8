namespace Drovane.Views;

// When its bindings are read.
public abstract partial class ViewBase<TModel> : IHear<Released>
{
    private bool _isHeld;

    public void UpdateBindings()
    {
        if (_scope is { Enabled: true })
            _scope.Refresh();
    }

    /// <summary>After each refresh.</summary>
    public virtual void BindersUpdated() => HoldBack();

    void IHear<Released>.Hear(in Released released)
    {
        if (!_isHeld || (released.Id is not null && released.Id != Hold))
            return;

        _isHeld = false;
        ThawBindings();
        ShowContext();
    }

    private void ShowContext()
    {
        if (_scope is null)
            return;

        _scope.Model = Context;
        if (Context is not null)
            HoldBack();
    }

    private void HoldBack()
    {
        if (string.IsNullOrEmpty(Hold))
            return;

        _isHeld = true;
        FreezeBindings();
    }

    // What leaves the screen shows no more changes on its way.
    private void FreezeBindings()
    {
        if (_scope is not null)
            _scope.Enabled = false;
    }

    private void ThawBindings()
    {
        if (_scope is not null)
            _scope.Enabled = true;
    }
}
