using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Offers;

public sealed class VaultSelectTargetViewModel : ViewModelBase
{
    public VaultSelectTargetViewModel(VaultData? firstVaultData)
    {
        Title = OfferHelpers.GetText("Popup.Vault.Choose", VaultHelpers.GetTargetType(firstVaultData?.MainReward).ToString());
        RewardItemViewModels = VaultHelpers.GetMainRewardOptions(firstVaultData, S.PlayerModel).CreateSummaryViewModels();
        foreach (var option in RewardItemViewModels)
            option.ButtonCallback = () => (View as VaultSelectTargetView)?.OnTargetSelected(option.RewardItemModel.Id);
    }

    public string Title { get; }

    public List<RewardItemViewModel> RewardItemViewModels { get; }
}
