namespace Drovane.Screens.TopBar;

/// <summary>What the top bar shows over one screen.</summary>
public sealed partial class MenuTopBarViewModel : ViewModelBase
{
    public MenuTopBarViewModel(bool isDefaultState) => IsDefaultState = isDefaultState;

    /// <summary>The same wishes for another screen.</summary>
    public MenuTopBarViewModel(MenuTopBarViewModel other)
    {
        ShopCategoriesAvailable = other.ShopCategoriesAvailable;
        ShowTitle = other.ShowTitle;
        HideOptionsButton = other.HideOptionsButton;
        ForceHideBackButton = other.ForceHideBackButton;
        ShowHard = other.ShowHard;
        ShowSoft = other.ShowSoft;
    }

    /// <summary>The bar comes back to this one.</summary>
    public bool IsDefaultState { get; }

    public string? Title { get; set; }

    public bool ShowEnergyBar { get; set; } = true;

    public bool ShowTitle { get; set; }

    public bool HideOptionsButton { get; set; }

    public bool ForceHideBackButton { get; set; }

    public bool ShowHard { get; set; } = true;

    public bool ShowSoft { get; set; } = true;

    /// <summary>The categories of a shop that is opened from here. Null for all.</summary>
    public string[]? ShopCategoriesAvailable { get; set; }
}
