using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Buying;

/// <summary>
/// What a buy button offers. It never changes, so a purchase under way keeps what was pressed for, even when a list gives the
/// button to another item meanwhile.
/// </summary>
internal sealed record Purchase
{
    public CurrencyType Currency { get; init; }

    public int Price { get; init; }

    public CurrencyType SecondCurrency { get; init; }

    public int SecondPrice { get; init; }

    public ShopItemModel? ShopItem { get; init; }

    public bool ForceCurrencyAd { get; init; }

    /// <summary>What the store calls it.</summary>
    public string? StoreProductId { get; init; }

    /// <summary>What the game calls that product: it decides the command that gives it.</summary>
    public string? ProductItemId { get; init; }

    public Func<Task<ModelCommandErrorType>>? Function { get; init; }

    public IModelCommand? Command { get; init; }

    public Func<Task>? Succeeded { get; init; }

    public Func<Task>? Failed { get; init; }

    /// <summary>What makes one purchase the same as another, also after its button was filled anew.</summary>
    public (ShopItemModel? Item, string? Product, CurrencyType Currency, int Price) Offer => (ShopItem, StoreProductId, Currency, Price);

    public bool IsProduct => Currency == CurrencyType.Iap;

    public bool IsUnknownProduct => IsProduct && S.StoreService?.GetProduct(StoreProductId) is null;

    /// <summary>The store takes gems.</summary>
    public CurrencyType PaidIn => IsProduct ? CurrencyType.Hard : Currency;

    public int Cost => IsProduct ? S.StoreService?.GetProduct(StoreProductId)?.Gems ?? 0 : Price;

    public bool CanAffordSecond => Cashier.CanAfford(SecondCurrency, SecondPrice, currencyExchangeAllowed: false);

    public bool CanAffordFirst(bool withExchange = false) =>
        Currency == CurrencyType.OfferWall || Cashier.CanAfford(PaidIn, Cost, withExchange);

    /// <summary>The currency that doesn't suffice.</summary>
    public CurrencyType GetMissing() => CanAffordFirst() ? SecondCurrency : PaidIn;

    public async Task<bool> DoPurchaseAsync() => ModelCommandErrorType.Ok == (
        IsProduct ? S.StoreService?.Purchase(StoreProductId!, CreateGrant)
        : Function is not null ? await Function()
        : S.ModelCommandManager.Execute(Command ?? CreateCommand(), isCritical: true));

    private IModelCommand? CreateGrant(string transactionId) => ShopItem is not null
        ? new ShopBuyCommand(ShopItem.Id, transactionId)
        : ButtonBuy.OnPurchaseSuccessful(ProductItemId ?? "", StoreProductId!, transactionId);

    private IModelCommand CreateCommand()
    {
        if (SecondCurrency != CurrencyType.None)
            throw new InvalidOperationException("ButtonBuy: a second price needs a command or a purchase function that takes it");

        return ShopItem is null
            ? new BuyItemCommand(Currency, Price)
            : new ShopBuyCommand(ShopItem.Id) { ForceCurrencyAd = ForceCurrencyAd };
    }
}
