namespace Drovane.Model.LiveOps;

/// <summary>Decides what a shop item holds, and what it is about.</summary>
public interface IShopItemModelBehavior
{
    /// <summary>The id of what is offered. Its icon and name are the item's.</summary>
    string? GetParameter();

    string GetParameterType();

    /// <summary>Puts the offered thing into the item's box. Needed before every opening.</summary>
    void UpdateGachaBox(ShopItemModel shopItemModel);
}
