using Drovane.Model;
using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Season;

/// <summary>One thing that a pass brings.</summary>
public sealed class SeasonPassConfirmPurchaseMoreInfoItemViewModel
{
    public SeasonPassConfirmPurchaseMoreInfoItemViewModel(CurrencyType currency, string description) =>
        (Icon, Description) = (AssetRepositoryConverters.GetCurrency(currency), description);

    public SeasonPassConfirmPurchaseMoreInfoItemViewModel(string boostId) : this(new RewardBoostViewModel(new RewardItemModel(boostId, -1,
        1))) { }

    public SeasonPassConfirmPurchaseMoreInfoItemViewModel(RewardItemViewModel reward)
    {
        RewardItemViewModel = reward;
        var amount = reward is RewardBoostViewModel ? 1 : reward.RewardItemModel.Amount;
        Description = amount > 1 ? $"{amount.FormatN0()} × {reward.Name}" : reward.Name ?? "";
        reward.ShowAmount = false;
    }

    public RewardItemViewModel? RewardItemViewModel { get; }

    public Sprite? Icon { get; }

    public string Description { get; }
}
