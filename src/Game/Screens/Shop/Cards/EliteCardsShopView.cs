using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Shop;

/// <summary>The cards that pay every day.</summary>
public sealed class EliteCardsShopView : ShopPageView
{
    [Authored("Collects from all cards.")] public Widget? ClaimAllButton { get; init; }

    public static bool HasActiveLegacyCards() => ShopModel.ForceLegacyCards || S.PlayerModel.ShopModel.DailyCardModels.Items.Exists(
        static card => card.DailyCardData is { IsLegacy: true } && (card.GetTimeToEnd() > 0 || card.CanClaim));

    public override void SetContext(object? context)
    {
        (context as ShopViewModel)?.SetShopTitle(Texts.Get("Popup.Shop.Category.Title.DailyCards"));
        base.SetContext(context);
    }

    public void OnClaimAllButtonClicked()
    {
        var due = Context!.Items.Where(static card => card.IsClaimable).Select(static card => card.ShopItemModel).ToList();
        if (due.Count > 0 && S.ModelCommandManager.Execute(new ClaimDailyCardsCommand(due)) == ModelCommandErrorType.Ok)
            OpenRewardsViewHelper.ShowRewards(showRewardsView: false, ClaimAllButton, showIndividualRewards: true);
    }
}
