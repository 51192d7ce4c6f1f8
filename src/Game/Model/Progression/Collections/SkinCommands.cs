using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Social;

namespace Drovane.Model.Progression;

/// <summary>Dresses a hero or a weapon.</summary>
/// <param name="wearerId">The hero or the weapon.</param>
/// <param name="skinId">Null for the default look.</param>
public sealed class SetCurrentSkinCommand(string? wearerId, string? skinId) : IModelCommand
{
    public string? WearerId { get; } = wearerId;

    public string? SkinId { get; } = skinId;

    public ModelCommandErrorType Execute()
    {
        if (WearerId is null)
            return CommandHelpers.Refuse("SetCurrentSkinCommand: cannot set ");
        if (!S.PlayerModel.SkinsModel.OwnSkin(WearerId, SkinId))
            return CommandHelpers.Refuse($"SetCurrentSkinCommand: cannot set {WearerId} and {SkinId}");

        S.PlayerModel.SkinsModel.SetCurrentSkin(WearerId, SkinId);
        S.PlayerModel.SavePlayerProfile();
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Unlocks a skin with its shards, or buys what is missing of them.</summary>
public sealed class UnlockSkinCommand(string wearerId, string skinId) : IModelCommand
{
    public string WearerId { get; } = wearerId;

    public string SkinId { get; } = skinId;

    public ModelCommandErrorType Execute()
    {
        var skins = S.PlayerModel.SkinsModel;
        var (price, byShards) = (skins.GetSkinBuyCost(WearerId, SkinId), skins.CanUnlock(WearerId, SkinId));
        if (skins.OwnSkin(WearerId, SkinId)
            || (!byShards && (price < 0 || !Cashier.CanAfford(CurrencyType.Skin, price, currencyExchangeAllowed: false))))
            return CommandHelpers.Refuse($"UnlockSkinCommand: cannot unlock skin {WearerId}, {SkinId}");

        skins.UnlockSkin(WearerId, SkinId);
        if (!byShards)
            Cashier.Pay(CurrencyType.Skin, price, currencyExchangeAllowed: false, "buy_skin", WearerId, SkinId);
        var rarity = SkinsModel.GetRarity(WearerId, SkinId);
        if (rarity >= S.GameData.GetConfig("Chat.SkinUnlock.MinRarity", 0))
            S.GuildsService?.SendChatMessage(ChatConstants.ChatMessageNewSkin, SkinsModel.GetItemId(WearerId, SkinId), $"{rarity}");
        S.Analytics.Gain().Skin(WearerId, SkinId).Send();
        S.PlayerModel.EquipmentModel.RaiseChanged(EquipmentModel.EventStatsChanged, 0);
        return ModelCommandErrorType.Ok;
    }
}
