namespace Drovane.Screens.Shop;

/// <summary>The odds of a box.</summary>
public sealed class ShopGachaInfoView : ViewBase<ShopGachaInfoViewModel>;
