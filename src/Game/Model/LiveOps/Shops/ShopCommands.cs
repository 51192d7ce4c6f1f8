using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

/// <summary>Pays for something that is no item of the shop.</summary>
public sealed class BuyItemCommand(CurrencyType currencyType, int price) : IModelCommand
{
    public CurrencyType CurrencyType { get; } = currencyType;

    public int Price { get; } = price;

    public ModelCommandErrorType Execute() =>
        !Cashier.CanAfford(CurrencyType, Price, currencyExchangeAllowed: true) ? ModelCommandErrorType.NotEnoughCurrency
        : Cashier.Pay(CurrencyType, Price, currencyExchangeAllowed: true) ? ModelCommandErrorType.Ok
        : ModelCommandErrorType.Error;
}

/// <summary>Gives all rewards that were earned by pulling often.</summary>
public sealed class ClaimShopItemPityPullRewardCommand(string shopItemId) : IModelCommand
{
    public string ShopItemId { get; } = shopItemId;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.ShopModel.ShopItemModels.Get(ShopItemId) is not { ShopItemData: { } row } item)
            return Refuse($"shop item id not found '{ShopItemId}'");
        if (row.PityPerPullNumPulls < 1)
            return Refuse("PityPerPullNumPulls <= 0");
        if (item.NumberPityPulls < row.PityPerPullNumPulls)
            return Refuse($"'{ShopItemId}' has {item.NumberPityPulls} pulls of {row.PityPerPullNumPulls}");

        var rewards = new RewardListModel();
        for (; item.NumberPityPulls >= row.PityPerPullNumPulls; item.NumberPityPulls -= row.PityPerPullNumPulls)
        {
            (var reward, item.PityPullsIndex) = PityPullRewardHelper.GetReward(row.PityPerPullReward, item.PityPullsIndex);
            rewards.AddRewards(player.GachaModel.GetGachaRewards(reward), combineSameRewards: true);
        }

        player.BannersModel.SaveNumberPityPulls(row, item.NumberPityPulls);
        CommandHelpers.GrantAndShow(rewards, canOverflowSoftLimit: true, "shop_pity_pull", ShopItemId);
        return ModelCommandErrorType.Ok;
    }

    private static ModelCommandErrorType Refuse(string why) => CommandHelpers.Refuse($"ClaimShopItemPityPullRewardCommand: {why}");
}

/// <summary>Adds the gems that a shop on the web gives on top.</summary>
public sealed class GrantStashBonusGemsCommand(int gems, string transactionId) : IModelCommand
{
    private const string Source = "stash_bonus";

    public int Gems { get; } = gems;

    public string TransactionId { get; } = transactionId;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        var reward = new RewardItemModel(nameof(CurrencyType.Hard), -1, Gems);
        // The list keeps its own copy: what it adds up is only for show.
        (player.GachaModel.LastGachaResult ??= new RewardListModel()).AddReward(
            new RewardItemModel(reward.Id, reward.Rarity, reward.Amount), combineSameRewards: true);
        player.AddReward(reward, canOverflowSoftLimit: true, "buy_shop", Source, TransactionId);
        player.BlackboardModel.IncreaseCounter(Source, Gems);
        return ModelCommandErrorType.Ok;
    }
}

public sealed class ShopBannerMultipleOpenCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.ShopModel.BannerMultipleOpenTime = ModelTimeHelpers.GetTimeNow();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>An offer has opened by itself, and need not do so again soon.</summary>
public sealed class ShopOfferOpenedAutoCommand(string shopItemId) : IModelCommand
{
    public string ShopItemId { get; } = shopItemId;

    public ModelCommandErrorType Execute()
    {
        if (S.PlayerModel.ShopModel.ShopItemModels.Get(ShopItemId) is not { } item)
            return CommandHelpers.Refuse($"ShopOfferOpenedAutoCommand: item not found {ShopItemId}");

        item.LastOpenAutoTime = PlayerModel.DeviceTime / 1000;
        return ModelCommandErrorType.Ok;
    }
}

public sealed class UpdateShop : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.ShopModel.UpdateShopItems();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives the bonus for having bought everything that a crate can hold.</summary>
public sealed class ShopGetAllToGetBonusGetBonusCommand(string shopItemId) : IModelCommand
{
    public const string BonusGachaBoxSuffix = "Bonus";

    private const string Collected = "bonus";

    public string ShopItemId { get; } = shopItemId;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.ShopModel.ShopItemModels.Get(ShopItemId) is not { ShopItemData: { } row } item)
            return CommandHelpers.Refuse($"ShopGetAllToGetBonusGetBonusCommand: shop item id not found {ShopItemId}");
        if (item.AlreadyCollected is not { } collected || collected.Contains(Collected)
            || item.NumberTimesBought < GetNumberToBuyToGetBonus(row))
            return CommandHelpers.Refuse($"ShopGetAllToGetBonusGetBonusCommand: can't get free bonus: shop item id = {ShopItemId}");

        collected.Add(Collected);
        CommandHelpers.GrantAndShow(player.GachaModel.GetGachaRewards(row.Box + BonusGachaBoxSuffix), canOverflowSoftLimit: true,
            "shop_free_bonus", ShopItemId);
        return ModelCommandErrorType.Ok;
    }

    public static int GetNumberToBuyToGetBonus(ShopItemData row) =>
        ShopHelpers.GetNumberOfSkinsToBuyToGetBonus(S.GameData.GetGachaBox(row.Box));
}

/// <summary>Gives a skin that the player does not have yet, for having bought enough crates.</summary>
public sealed class ShopGetLockedSkinAsBonusCommand(string shopItemId) : IModelCommand
{
    public string ShopItemId { get; } = shopItemId;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.ShopModel.ShopItemModels.Get(ShopItemId) is not { ShopItemData: { } row } item)
            return CommandHelpers.Refuse($"ShopGetLockedSkinAsBonusCommand: shop item id not found {ShopItemId}");
        var box = S.GameData.GetGachaBox(row.Box);
        if (item.NumberTimesBought < ShopHelpers.GetNumberOfSkinsToBuyToGetBonus(box))
            return CommandHelpers.Refuse($"ShopGetLockedSkinAsBonusCommand: can't get free bonus: shop item id = {ShopItemId}");

        item.NumberTimesBought = 0;
        CommandHelpers.GrantAndShow(ChooseSkin(row.Box, box) ?? player.GachaModel.GetGachaRewards(row.Box),
            canOverflowSoftLimit: true, "shop_free_bonus", ShopItemId);
        return ModelCommandErrorType.Ok;
    }

    // Null when the player has them all.
    private static RewardListModel? ChooseSkin(string boxId, List<GachaBoxData> box)
    {
        var skins = S.PlayerModel.SkinsModel;
        var missing = box.FindAll(skin => CountMissingShards(skin.Item) > 0);
        if (missing.Count == 0)
            return null;

        var item = Rng.Pick(missing).Item;
        var chosen = new GachaBoxData { Item = item, MinAmount = CountMissingShards(item), MaxAmount = CountMissingShards(item) };
        var rewards = new RewardListModel(boxId);
        rewards.AddReward(skins.GenerateReward(chosen, randomizeEach: false, GenerationType.Reward), combineSameRewards: true);
        return rewards;
    }

    private static int CountMissingShards(string itemId) =>
        SkinsModel.GetInfoFromItemId(itemId) is ({ } wearer, { } skin) && !S.PlayerModel.SkinsModel.OwnSkin(wearer, skin)
            ? Math.Max(1, SkinsModel.GetShardsNeeded(wearer, skin)) - S.PlayerModel.SkinsModel.GetShardsOwned(wearer, skin)
            : 0;
}
