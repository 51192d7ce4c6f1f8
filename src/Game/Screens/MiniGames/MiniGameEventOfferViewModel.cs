using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.MiniGames;
using Drovane.Screens.Rewards;
using Drovane.Services;

namespace Drovane.Screens.MiniGames;

/// <summary>An offer in the shop of the cycle.</summary>
public sealed class MiniGameEventOfferViewModel(MiniGameEventShopItemData row, MiniGameEventModelType kind) : ViewModelBase
{
    public MiniGameEventShopItemData ShopItemData => row;

    public MiniGameEventModelType MiniGameModelType => kind;

    public IReadOnlyList<RewardItemViewModel> RewardItemViewModels { get; } =
        S.PlayerModel.GachaModel.GetGachaRewards(row.OfferAsString).CreateSummaryViewModels();

    /// <summary>What is bought. All else in the offer comes with it.</summary>
    public RewardItemViewModel? Main => RewardItemViewModels.Count > 0 ? RewardItemViewModels[0] : null;

    public IReadOnlyList<RewardItemViewModel> Extras => [.. RewardItemViewModels.Skip(1)];

    /// <summary>How much it is, as all that is sold here is the same thing.</summary>
    public string? Name => Main is null ? null : Texts.Get("Popup.MiniGameEvent.Heap" + HeapSize);

    /// <summary>Its pictures on a heap: the more are sold at once, the larger.</summary>
    public IReadOnlyList<Sprite?> Heap => field ??= [.. Enumerable.Repeat(Main?.BigIcon, HeapSize)];

    public string Palette => row.IsIap ? "legendary" : row.IsAd ? "fine" : "rare";

    public int Left => Math.Max(0, row.MaxBuy - (S.PlayerModel.LiveOpsModel.GetMiniGameEvent(kind)?.ShopModel.GetNumberBought(row) ?? 0));

    public bool AllBought => Left < 1;

    public string AvailableAmountString => Texts.Get("Popup.Shop.Item.NumberAvailable{Number}", Left);

    /// <summary>The store's id and the game's, for what the store sells.</summary>
    public string? Product => row.IsIap ? row.Iap : null;

    public string ProductItem => MiniGameEventFeatureEngagement.GetOfferProductId(kind, row);

    public bool IsSoldForGems => !row.IsIap && !row.IsAd && !AllBought;

    public bool IsSoldByStore => row.IsIap && !AllBought;

    public bool IsSoldForAd => row.IsAd && !AllBought;

    public IModelCommand Buy => new BuyMiniGameEventOfferCommand(row.Id, row.Index, kind);

    private int HeapSize => Main?.RewardItemModel.Amount switch
    {
        null => 0,
        < 3 => 2,
        < 8 => 3,
        < 20 => 4,
        _ => 5,
    };

    public void OnBuySuccess()
    {
        MiniGameEventFeatureEngagement.OfferUse(kind, row);
        ShowRewards();
    }

    public void OnAdWatched()
    {
        if (S.ModelCommandManager.Execute(Buy) != ModelCommandErrorType.Ok)
            return;

        MiniGameEventFeatureEngagement.OfferWatchAd(kind, row);
        ShowRewards();
    }

    private static void ShowRewards() => OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject();
}
