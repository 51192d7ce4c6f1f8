using Drovane.Model;

namespace Drovane.Screens.Buying;

// Price, icon and text on the button. They follow the purse by themselves.
public sealed partial class ButtonBuy : IHear<AllBindersUpdated>
{
    private const int NotShown = -1;

    private Look? _ownLook;

    [Authored("Shows the verb.", Required = true)] public Label? Caption { get; init; }
    [Authored("Shows the price.", Required = true)] public UiPrice? FirstPrice { get; init; }
    [Authored("Shows the second price.")] public UiPrice? SecondPrice { get; init; }
    [Authored("Shows the price of before, struck through.")] public UiPrice? OldPrice { get; init; }
    [Authored("Its look while the player can't pay.")] public Look? ShortLook { get; init; }
    [Authored("It costs a token that buys nothing else.")] public bool IsForToken { get; set => Redraw(ref field, value); }
    [Authored("Its look while it does.")] public Look? TokenLook { get; init; }
    [Authored("The verb.")] public string? Text { get; set => Redraw(ref field, value); }
    [Authored("The id of the verb's text.", Literal = true, IsTextId = true)] public string? Key { get; set => Redraw(ref field, value); }
    [Authored("What it cost before.")] public string? StrikePrice { get; set => Redraw(ref field, value); }
    [Authored("Says what the player has. Without it that stands before the price: 12 / 50.")] public UiPrice? OwnedPart { get; init; }
    [Authored("What the player has of the price's currency.")]
    public int CurrencyAmountOwned { get; set => Redraw(ref field, value); } = NotShown;

    [Authored("Why it can't be pressed now. Empty: it can.")]
    public string? DisabledReason
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            SetDisabled(!string.IsNullOrEmpty(value), value);
        }
    }

    public void SetFormattedStrikePrice(string? price) => StrikePrice = price;

    public void ShowCurrencyOwned(int amountOwned) => CurrencyAmountOwned = amountOwned;

    public void HideCurrencyOwned() => CurrencyAmountOwned = NotShown;

    public void InitVisuals()
    {
        if (Object is not { ActiveInScene: true })
            return;

        var offer = Purchase;
        var isClaim = offer.ShopItem?.DailyCardModel is { CanClaim: true };
        var isAd = offer.Currency == CurrencyType.Ad && !isClaim;
        var cost = isClaim || isAd ? 0 : offer.Cost;
        var hasSecond = offer.SecondCurrency != CurrencyType.None;
        var canAfford = cost == 0 || offer.CanAffordFirst();

        Caption!.Text = GetCaption(isClaim, isFree: cost == 0 && !hasSecond);
        Caption.Visible = Caption.Text != "";
        FirstPrice!.SetPrice(cost == 0 ? null : FormatPrice(cost), canAfford, cost > 0 || isAd ? offer.PaidIn : CurrencyType.None);
        SecondPrice?.SetPrice(hasSecond ? offer.SecondPrice.FormatN0() : null, offer.CanAffordSecond, offer.SecondCurrency);
        OldPrice?.SetPrice(cost == 0 ? null : StrikePrice, canAfford: true, CurrencyType.None);
        OwnedPart?.SetPrice(cost == 0 || CurrencyAmountOwned == NotShown ? null
            : Texts.Get("Shop.Button.YouHave{Amount}", CurrencyAmountOwned.FormatN0()), canAfford: true, CurrencyType.None);

        _ownLook ??= Look;
        Look = (canAfford && offer.CanAffordSecond && !offer.IsUnknownProduct ? IsForToken ? TokenLook : null : ShortLook) ?? _ownLook;
    }

    void IHear<AllBindersUpdated>.Hear(in AllBindersUpdated updated) => InitVisuals();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        InitVisuals();
    }

    private string GetCaption(bool isClaim, bool isFree)
    {
        if (isClaim)
            return Texts.Get("Button.Claim");
        if (Purchase.IsUnknownProduct)
            return Texts.Get("Button.Unavailable");

        if (!string.IsNullOrEmpty(Text))
            return Text;

        // "Buy" would be wrong for a gift of the shop; anything else is done, and costs nothing.
        return isFree && (Key is null || Purchase.ShopItem is not null) ? Texts.Get("Generic.Free") : Key is null ? "" : Texts.Get(Key);
    }

    private string FormatPrice(int cost) => CurrencyAmountOwned == NotShown || OwnedPart is not null
        ? cost.FormatN0()
        : $"{CurrencyAmountOwned.FormatN0()} / {cost.FormatN0()}";

    private void Redraw<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return;

        stored = value;
        InitVisuals();
    }
}
