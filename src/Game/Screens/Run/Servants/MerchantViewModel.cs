using Drovane.Model;

namespace Drovane.Screens.Run;

public sealed class MerchantViewModel : ViewModelBase
{
    public IReadOnlyList<MerchantItemViewModel> Items { get; } =
    [
        .. (S.PlayerModel.CoreGameModel?.MerchantModel?.Items ?? []).Where(offer => offer.Reward is not null)
            .Select(offer => new MerchantItemViewModel(offer)),
    ];

    /// <summary>What some offer costs besides coins and gems.</summary>
    public CurrencyType OtherCurrency =>
        Items.Select(item => item.Offer.CurrencyType).FirstOrDefault(type => type is not (CurrencyType.Soft or CurrencyType.Hard));
}
