using Drovane.Model;

namespace Drovane.Screens.TopBar;

/// <summary>What the top bar shows over one screen.</summary>
public sealed class MenuTopBarViewModel : ViewModelBase
{
    public MenuTopBarViewModel(bool isDefaultState = false) => IsDefaultState = isDefaultState;

    /// <summary>The same wishes for another screen.</summary>
    public MenuTopBarViewModel(MenuTopBarViewModel other)
    {
        (ShopCategoriesAvailable, ShowTitle, ShowHard, ShowSoft) = (other.ShopCategoriesAvailable, other.ShowTitle, other.ShowHard, other.ShowSoft);
        (HideOptionsButton, ForceHideBackButton) = (other.HideOptionsButton, other.ForceHideBackButton);
        (TopViewId, Title, IsTopViewMainMenu) = (other.TopViewId, other.Title, other.IsTopViewMainMenu);
    }

    /// <summary>The bar comes back to this one.</summary>
    public bool IsDefaultState { get; }

    /// <summary>The main view below, without "View" at its end.</summary>
    public string? TopViewId { get; set; }

    public string? Title { get; set; }

    public bool IsTopViewMainMenu { get; set; }

    public bool ShowEnergyBar { get; set; } = true;

    public bool ShowTitle { get; set; }

    public bool HideOptionsButton { get; set; }

    public bool ForceHideBackButton { get; set; }

    public bool ShowHard { get; set; } = true;

    public bool ShowSoft { get; set; } = true;

    /// <summary>Another currency that matters on this screen.</summary>
    public CurrencyType CustomCurrencyHud { get; set; }

    /// <summary>The categories of a shop that is opened from here. Null for all.</summary>
    public string[]? ShopCategoriesAvailable { get; set; }

    public bool ShowBackButton => !ForceHideBackButton && !IsTopViewMainMenu;

    public bool ShowCustomCurrencyHud => CustomCurrencyHud != CurrencyType.None;

    public string CustomCurrencySprite => CurrencyConverters.GetCurrency(CustomCurrencyHud);

    public int CustomCurrencyAmount => S.PlayerModel.CurrencyInventory.GetAmount(CustomCurrencyHud);

    public int Soft => S.PlayerModel.CurrencyInventory.SoftAmount;

    public int Hard => S.PlayerModel.CurrencyInventory.HardAmount;

    public int Energy => S.PlayerModel.CurrencyInventory.EnergyAmount;

    public int MaxEnergy => S.PlayerModel.CurrencyInventory.Energy.SoftLimit;
}
