using Drovane.Model.Ads;
using Drovane.Model.Commands;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Ads;

public static class OfferWallHelpers
{
    /// <summary>Pays out the credits that wait, and shows what they came to.</summary>
    public static async Task OpenOfferWallRewardIfNeededAsync()
    {
        if (ClaimOfferWallRewardCommand.CreditsToClaim <= 0
            || S.ModelCommandManager.Execute(new ClaimOfferWallRewardCommand()) != ModelCommandErrorType.Ok)
            return;

        if (NotificationViewHelpers.OpenGenericWithRewards("Popup.ClaimOfferWall.Title", "Popup.ClaimOfferWall.Text", "Button.Claim", null,
            S.PlayerModel.GachaModel.LastGachaResult) is { } popup)
            await popup.WaitForPopupToCloseAsync();
        await OpenRewardsViewHelper.ShowRewardsAsync(currenciesStartTransform: Ui.Selected);
    }
}
