using Drovane.Model;

namespace Drovane.Screens.Buying;

/// <summary>On a widget: a currency and an amount of it, which blushes when the player hasn't that much.</summary>
public sealed class UiPrice : Component
{
    private Color? _ownColor;

    [Authored("Shows the currency.")] public Image? CurrencyIcon { get; init; }
    [Authored("Shows the amount.", Required = true)] public Label? Label { get; init; }
    [Authored("The colour of an amount that is too high.")] public Color CannotAffordColor { get; init; } = Color.FromHex(0xffb0a8);

    /// <summary>With neither a price nor a currency it is hidden.</summary>
    public void SetPrice(string? price, bool canAfford, CurrencyType currencyType)
    {
        _ownColor ??= Label!.Color;
        Label!.Text = price;
        Label.Color = canAfford ? _ownColor.Value : CannotAffordColor;
        Label.Visible = !string.IsNullOrEmpty(price);
        CurrencyIcon?.Sprite = AssetRepositoryConverters.GetCurrency(currencyType);
        Object.Active = Label.Visible || currencyType != CurrencyType.None;
    }
}
