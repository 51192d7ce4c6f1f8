using Drovane.Model;
using Drovane.Model.Currencies;
using Drovane.Model.Features;

namespace Drovane.Screens.Buying;

/// <summary>The one answer to a price that the player can't pay.</summary>
internal static class Shortfall
{
    public const float ReadingSeconds = 1.4f;

    private const string RechargeView = "BuyRechargingCurrencyOrWatchAdView";
    private const string NotEnough = "Popup.Notification.NotEnoughCurrency.";

    public static void React(ButtonBuy button, Purchase purchase, Action exchangeAccepted)
    {
        if (button.AllowCurrencyExchange && OpenExchangeCurrencyNotification(purchase, exchangeAccepted))
            return;

        var missing = purchase.GetMissing();
        var links = ScreenLinks.Current;
        var request = new ShopRequest(missing, button.Origin, button.ShopCategoriesAvailable);
        if (button.NotEnoughCurrencyCallback is { } callback)
            callback();
        else if (button.ViewToOpenOnNotEnoughCurrency == RechargeView && links.OpenRecharge is { } recharge && IsRecharging(missing))
            recharge(missing, true);
        else if (button.ViewToOpenOnNotEnoughCurrency is { Length: > 0 } and not RechargeView and var view)
            S.ViewManager.Open(view);
        else if (!FeatureSwitch.IsEnabled("RedirectToShopWhenNoCurrency"))
            S.FlyToUiManager?.AddFloatingTextToUi(GetTitle(missing), button.OrNull(), time: ReadingSeconds);
        else if (!button.ShowWarningWhenCannotAfford && links.OpenShop is { } openShop)
            openShop(request);
        else
            OpenNotEnoughCurrencyNotification(request);
    }

    private static bool OpenExchangeCurrencyNotification(Purchase purchase, Action accepted)
    {
        var gems = Cashier.GetHardCurrencyNeededToBuy(purchase.PaidIn, purchase.Cost);
        if (gems < 1 || !purchase.CanAffordFirst(withExchange: true) || !purchase.CanAffordSecond)
            return false;

        var name = CurrencyConverter.GetCurrencyName(purchase.PaidIn);
        var model = new ConfirmPurchaseViewModel(singleItem: true)
        {
            Title = Texts.Get("Popup.Notification.Exchange.Title{Currency}", name),
            Description = Texts.Get("Popup.Notification.Exchange.Text{Currency}", name),
            ItemIcon = AssetRepositoryConverters.GetCurrency(purchase.PaidIn),
            ItemName = "+" + (purchase.Cost - S.PlayerModel.CurrencyInventory.GetAmount(purchase.PaidIn)).FormatN0(),
        };
        model.SetPrice(CurrencyType.Hard, gems);
        S.ViewManager.Open<ConfirmPurchaseView>(model)?.SetCallback(accepted);
        return true;
    }

    // A currency with a text of its own is not sold: the text says where it is found.
    private static void OpenNotEnoughCurrencyNotification(ShopRequest request)
    {
        var name = CurrencyConverter.GetCurrencyName(request.Currency);
        var own = Texts.Find($"{NotEnough}{request.Currency}.Text{{Currency}}", name);
        var openShop = own is null ? ScreenLinks.Current.OpenShop : null;
        NotificationViewHelpers.OpenGenericNotTranslated(GetTitle(request.Currency), own ?? Texts.Get(NotEnough + "Text{Currency}", name),
            Texts.Get(openShop is null ? "Button.Ok" : "Button.GoToShop"), () => openShop?.Invoke(request),
            picture: $"{request.Currency}");
    }

    private static string GetTitle(CurrencyType currency) =>
        Texts.Get(NotEnough + "Title{Currency}", CurrencyConverter.GetCurrencyName(currency));

    private static bool IsRecharging(CurrencyType currency) =>
        S.PlayerModel.CurrencyInventory.Get(currency) is { RechargeCurrencyModel: not null };
}
