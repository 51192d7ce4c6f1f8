using Drovane.Screens.TopBar;

namespace Drovane.Screens.Run;

/// <summary>Lost Property sells what nobody came back for.</summary>
public sealed class MerchantView : RunPurseView<MerchantViewModel>
{
    internal static readonly string[] ShopCategories = ["Hard", "Soft"];

    protected override void ChoosePurses(MenuTopBarViewModel bar)
    {
        bar.ShowSoft = bar.ShowHard = true;
        bar.ShopCategoriesAvailable = ShopCategories;
        bar.SetCustomCurrencyHud(Context!.OtherCurrency);
    }
}
