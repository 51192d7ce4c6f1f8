namespace Drovane.Screens.TopBar;

/// <summary>The bar above the menu screens.</summary>
public sealed partial class MenuTopBarView : ViewBase<MenuTopBarViewModel>
{
    private MenuTopBarViewModel? _defaultState;

    public override void OnOpen()
    {
        base.OnOpen();
        if (Context is { IsDefaultState: true })
            _defaultState ??= Context;
    }

    /// <summary>Shows again what it shows over the main menu.</summary>
    public void RestoreOriginalState()
    {
        if (_defaultState is not null)
            SetContext(_defaultState);
    }
}
