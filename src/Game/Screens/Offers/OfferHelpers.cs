using Drovane.Screens.Rewards;

namespace Drovane.Screens.Offers;

internal static class OfferHelpers
{
    /// <summary>Rolled only to be shown.</summary>
    public static List<RewardItemViewModel> Preview(string? rewards) => string.IsNullOrEmpty(rewards)
        ? []
        : S.PlayerModel.GachaModel.GetGachaRewards(rewards, combineSameRewards: true).CreateSummaryViewModels();

    /// <summary>An offer may have a text of its own in place of the usual one.</summary>
    public static string GetText(string textId, string? offerId) => Texts.Find($"{textId}.{offerId}") ?? Texts.Get(textId);

    public static string? DescribeValue(string? factor) =>
        string.IsNullOrWhiteSpace(factor) ? null : Texts.Get("Offers.Value{Factor}", TextHelpers.FormatBetterValue(factor));
}
