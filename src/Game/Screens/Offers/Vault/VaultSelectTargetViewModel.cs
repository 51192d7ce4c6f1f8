using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Offers;

public sealed class VaultSelectTargetViewModel : ViewModelBase
{
    private const int MostCards = 4;

    public VaultSelectTargetViewModel(VaultData? firstVaultData)
    {
        Title = OfferHelpers.GetText("Popup.Vault.Choose", VaultHelpers.GetTargetType(firstVaultData?.MainReward).ToString());
        RewardItemViewModels = VaultHelpers.GetMainRewardOptions(firstVaultData, S.PlayerModel).CreateSummaryViewModels();
        foreach (var option in RewardItemViewModels)
            option.ButtonCallback = () => (View as VaultSelectTargetView)?.OnTargetSelected(option.RewardItemModel.Id);
    }

    public string Title { get; }

    /// <summary>There is room to show them as cards.</summary>
    public bool HasFew => RewardItemViewModels.Count <= MostCards;

    public List<RewardItemViewModel> RewardItemViewModels { get; }
}
