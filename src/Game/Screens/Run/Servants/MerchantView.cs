using Drovane.Screens.TopBar;

namespace Drovane.Screens.Run;

/// <summary>Lost Property sells what nobody came back for.</summary>
public sealed class MerchantView : RunPurseView<MerchantViewModel>
{
    internal static readonly string[] ShopCategories = ["Hard", "Soft"];

    public void OnLeaveClick()
    {
        if (!IsOpening)
            Close();
    }

    public override void Close(bool closedWithCloseButton)
    {
        if (closedWithCloseButton && Context!.Items.Any(static item => !item.Offer.Purchased))
            ServantFarewell.Ask(Close);
        else
            base.Close(closedWithCloseButton);
    }

    protected override void ChoosePurses(MenuTopBarViewModel bar)
    {
        bar.ShowSoft = bar.ShowHard = true;
        bar.ShopCategoriesAvailable = ShopCategories;
        bar.SetCustomCurrencyHud(Context!.OtherCurrency);
    }
}
