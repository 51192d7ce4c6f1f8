using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Shop;

/// <summary>What a chest holds.</summary>
public sealed class ShopChestConfirmationView : ViewBase<ShopChestConfirmationViewModel>;

public sealed class ShopChestConfirmationViewModel : ViewModelBase
{
    public ShopChestConfirmationViewModel(string shopItemId)
    {
        var card = new ShopItemViewModel(S.PlayerModel.ShopModel.ShopItemModels.Get(shopItemId)!, "");
        Name = card.Name;
        ChestIcon = card.CustomPictureBg ?? card.FirstRewardItem;
        PaperRewards = card.PaperRewards;
    }

    public ShopChestConfirmationViewModel(string gachaBoxId, string title) : this(title,
        S.PlayerModel.GachaModel.GetGachaRewards(gachaBoxId, GenerationType.Visualization),
            S.GameData.GetGachaBoxChestInfo(gachaBoxId).Icon) { }

    public ShopChestConfirmationViewModel(string title, RewardListModel? rewardListModel, string? chestIcon)
    {
        Name = title;
        ChestIcon = AssetRepositoryConverters.GetLargeIcon(chestIcon) ?? AssetRepositoryConverters.GetIcon("Icon_Box");
        PaperRewards = new(rewardListModel.CreateSummaryViewModels());
        ShowOkButton = true;
    }

    public string? Name { get; }

    public Sprite? ChestIcon { get; }

    public PaperRewards PaperRewards { get; }

    public bool ShowOkButton { get; }
}
