namespace Drovane.Screens.TopBar;

/// <summary>The bar above the menu screens. Each of them chooses what it shows in <c>SetupTopMenuBar</c>.</summary>
public sealed class MenuTopBarView : ViewBase<MenuTopBarViewModel>
{
    private const string MainMenu = "MainMenu";

    private MenuTopBarViewModel? _defaultState;

    public override void OnOpen()
    {
        base.OnOpen();
        if (Context is { IsDefaultState: true })
            _defaultState ??= Context;
        S.ViewManager.OnViewFocusedListener += OnViewFocused;
        if (S.ViewManager.GetTopMainView() is { } main)
            OnViewFocused(main);
    }

    public override void OnClose()
    {
        S.ViewManager.OnViewFocusedListener -= OnViewFocused;
        base.OnClose();
    }

    /// <summary>Shows again what it shows over the main menu.</summary>
    public void RestoreOriginalState()
    {
        if (_defaultState is not null)
            SetContext(_defaultState);
    }

    /// <summary>For screens whose title changes with their tabs.</summary>
    public void UpdateTitle(string title)
    {
        if (Context is null)
            return;

        Context.Title = title;
        UpdateBindings();
    }

    public void OnBackClicked() => S.ViewManager.GetTopView()?.Close();

    private void OnViewFocused(IViewBase view)
    {
        if (Context is null || view.ViewType != ViewType.MainView)
            return;

        Context.TopViewId = view.ViewName.Replace("View", "");
        Context.IsTopViewMainMenu = Context.TopViewId == MainMenu;
        UpdateTitle(Context is { ShowTitle: true, IsTopViewMainMenu: false }
            ? view.OverrideTitle ?? S.Localization.GetText($"Popup.{Context.TopViewId}.Title", showTextNotExist: false)
            : "");
    }
}
