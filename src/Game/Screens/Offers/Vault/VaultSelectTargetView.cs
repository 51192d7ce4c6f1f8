using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Screens.Buying;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Offers;

/// <summary>Asks whom or what the safe's prize is for, and leads on to the claim once every pipe is full.</summary>
public sealed class VaultSelectTargetView : ViewBase<VaultSelectTargetViewModel>
{
    private static VaultModel Vault => S.PlayerModel.LiveOpsModel.VaultModel;

    public static void ConfirmReward()
    {
        if (Vault is not { SelectedReward: { } target, Id: { } vaultId })
            return;

        var reward = new RewardItemModel(target, VaultHelpers.GetMainRewardRarity(target),
            VaultHelpers.GetMainRewardQuantity(Vault.GetVaultData(1)));
        var question = new ConfirmPurchaseViewModel
        {
            Title = Texts.Get("Popup.Confirm.Title"),
            FreeButtonText = Texts.Get("Button.Claim"),
            RewardItemViewModel = RewardItemViewModelFactory.CreateSummaryViewModel(reward),
        };
        question.SetPrice(CurrencyType.Hard, 0);
        S.ViewManager.Open<ConfirmPurchaseView>(question)?.SetCallback(() => ReceiveReward(target, vaultId));
    }

    public void OnTargetSelected(string id)
    {
        S.ModelCommandManager.Execute(new SelectVaultRewardCommand(VaultHelpers.ResolveMainRewardTargetId(id)));
        if (Vault.HasBoughtAllOffers())
            ConfirmReward();
        else
            Close();
    }

    private static void ReceiveReward(string target, string vaultId)
    {
        S.ViewManager.Get<VaultSelectTargetView>()?.ForceClose();
        if (S.ModelCommandManager.Execute(new OpenVaultMainRewardCommand(target, vaultId)) == ModelCommandErrorType.Ok)
            OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(showIndividualRewards: true);
    }
}
