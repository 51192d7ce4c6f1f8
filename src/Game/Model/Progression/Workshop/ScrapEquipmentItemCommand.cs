/*
 * Takes a piece of equipment apart for a fee and gives rewards for it. The helpers work out the
 * fee, the share of invested parts that comes back and the reward box, from the piece's rarity and
 * level. The command checks the piece and the fee, draws the box, adds the refund to it, and only
 * then removes the piece, takes the fee and hands the rewards out.
 */
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;

namespace Drovane.Model.Progression;

/// <summary>What scrapping costs and gives back.</summary>
public static class ScrapEquipmentHelpers
{
    public static (CurrencyType CurrencyType, int Price) GetScrapPrice(EquipmentItemModel equipmentItemModel) =>
        (CurrencyType.Soft, S.GameData.GetConfig($"Scrap.Cost.Rarity{equipmentItemModel.Rarity}", 100));

    public static int GetComponentsInvestedRefundPercentage() => S.GameData.GetConfig("Scrap.RefundPercentage", 50);

    /// <summary>Parts spent on its levels that come back.</summary>
    public static int GetComponentsInvestedRefundAmount(EquipmentItemModel equipmentItemModel) =>
        (int)((long)EquipmentItemModel.GetMaterialsNeededToReachLevel(equipmentItemModel.Level) * GetComponentsInvestedRefundPercentage()
            / 100);

    /// <summary>
    /// The box must exist in the game data under this name for the rarity; without rewards from it,
    /// scrapping ends in Error.
    /// </summary>
    public static string GetGachaBoxId(int equipmentRarity) => $"ScrapRewardRarity{equipmentRarity}";
}

/// <summary>Takes a piece apart for a fee.</summary>
public sealed class ScrapEquipmentItemCommand(int equipmentUid) : IModelCommand
{
    public const string RewardActionAnalyticsString = "scrap_equipment";

    public int EquipmentUid { get; } = equipmentUid;

    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.EquipmentModel.GetEquipment(EquipmentUid) is not { } item)
            return CommandHelpers.Refuse($"ScrapEquipmentItemCommand: could not find item with uid {EquipmentUid}");

        var (currency, price) = ScrapEquipmentHelpers.GetScrapPrice(item);
        if (!Cashier.CanAfford(currency, price, currencyExchangeAllowed: true))
            return CommandHelpers.Refuse("ScrapEquipmentItemCommand: cannot afford", ModelCommandErrorType.NotEnoughCurrency);
        // Drawn before the piece and the fee are taken, so a box that yields nothing costs the
        // player neither.
        if (player.GachaModel.GetGachaRewards(ScrapEquipmentHelpers.GetGachaBoxId(item.Rarity),
            combineSameRewards: true) is not { } rewards)
            return ModelCommandErrorType.Error;

        // A refund that rounds down to 0 adds no entry. Otherwise it is merged with parts of the
        // same kind from the box.
        if (ScrapEquipmentHelpers.GetComponentsInvestedRefundAmount(item) is > 0 and var refund)
            rewards.AddReward(new RewardItemModel(EquipmentModel.GetMaterialId(item.Id), -1, refund), combineSameRewards: true);
        player.EquipmentModel.RemoveEquipment(EquipmentUid);
        // The item object is still at hand after its removal, and its id and rarity label the
        // payment and the rewards.
        Cashier.Pay(currency, price, currencyExchangeAllowed: true, RewardActionAnalyticsString, item.Id, $"{item.Rarity}");
        player.GachaModel.LastGachaResult = rewards;
        player.AddRewards(rewards, canOverflowSoftLimit: true, RewardActionAnalyticsString, item.Id, $"{item.Rarity}");
        return ModelCommandErrorType.Ok;
    }
}
