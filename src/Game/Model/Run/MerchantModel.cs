using Drovane.Model.Rewards;

namespace Drovane.Model.Run;

/// <summary>What the merchant in the room sells.</summary>
public sealed partial class MerchantModel
{
    public List<MerchantItemModel> Items { get; set; } = [];

    public bool DiscountApplied { get; set; }
}

/// <summary>One offer of the merchant.</summary>
public sealed partial class MerchantItemModel
{
    /// <summary>0 and 1 for the offers to the hero, 2 for the one to the pet.</summary>
    public int Id { get; set; }

    public RewardItemModel? Reward { get; set; }

    public int Price { get; set; }

    public CurrencyType CurrencyType { get; set; }

    public bool Purchased { get; set; }
}
