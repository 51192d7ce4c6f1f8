namespace Drovane.Views;

/// <summary>Where a view stands among the others.</summary>
public enum ViewType
{
    /// <summary>Fills the screen. Only the topmost one is active, unless it keeps itself active.</summary>
    MainView = 0,

    /// <summary>Stays above the main views, such as the top bar. It never takes the focus.</summary>
    MainViewOverlay = 1,

    /// <summary>Over the main view below it.</summary>
    Popup = 2,

    /// <summary>Over everything.</summary>
    PopupAlwaysOnTop = 3,

    /// <summary>Belongs to a tab of the view below it.</summary>
    TabContent = 4,

    None = 5,
}
