using Drovane.Screens.TopBar;

namespace Drovane.Views;

// The bar above the menu screens, which each of them may set up.
public abstract partial class ViewBase<TModel>
{
    private MenuTopBarView? _topBar;

    /// <summary>Whether it shows the top bar.</summary>
    public virtual bool NeedInitTopMenuBar => false;

    /// <summary>What the bar shows over this view.</summary>
    public MenuTopBarViewModel? MenuTopBarViewModel { get; private set; }

    /// <summary>Chooses what the bar shows over this view.</summary>
    protected virtual void SetupTopMenuBar(MenuTopBarViewModel model) { }

    /// <summary>The wishes of <see cref="SetupTopMenuBar"/> have changed.</summary>
    protected void UpdateTopMenuBar()
    {
        if (!NeedInitTopMenuBar || MenuTopBarViewModel is null)
            return;

        SetupTopMenuBar(MenuTopBarViewModel);
        _topBar?.SetContext(MenuTopBarViewModel);
    }

    private void TakeTopBar()
    {
        if (!NeedInitTopMenuBar)
            return;

        _topBar = S.ViewManager.OpenIfNotOpen<MenuTopBarView>(new MenuTopBarViewModel(isDefaultState: false));
        if (_topBar?.Context is not { } current)
            return;

        MenuTopBarViewModel = new(current) { View = _topBar };
        UpdateTopMenuBar();
    }

    private void GiveTopBarBack()
    {
        if (NeedInitTopMenuBar)
            _topBar?.RestoreOriginalState();
    }
}
