namespace Drovane.Screens.Shop;

/// <summary>A click on the card is a press on its button. Keys go straight to the button, so it takes no focus.</summary>
public sealed class ShopCardFace : Component
{
    protected override void OnClick(PointerEvent e)
    {
        if (GetAbove<ShopItemView>()?.ButtonBuy is { } button)
            Ui.Click(button);
    }
}
