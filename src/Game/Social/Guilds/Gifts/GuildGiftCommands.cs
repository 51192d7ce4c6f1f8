using Drovane.Model.Commands;

namespace Drovane.Social;

/// <summary>The store has sold a pack of gifts, which from now on waits to be handed out.</summary>
public sealed class BuyGiftForGuildCommand : IModelCommand
{
    public const string IapProductId = "gift_for_guild";

    /// <summary>What a pack counts in the player's spending.</summary>
    public const decimal BuyPriceIap = 14.99m;

    public ModelCommandErrorType Execute()
    {
        var gifts = S.PlayerModel.GuildModel.GiftsModel;
        S.PlayerModel.AddSpent(BuyPriceIap);
        gifts.Give(GuildGiftsModel.GuildGift, gifts.Note);
        gifts.Note = null;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>A gift has arrived from the server, perhaps for the second time.</summary>
public sealed class CreateGuildGiftCommand(string giftId, string type, long endTime) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var gifts = S.PlayerModel.GuildModel.GiftsModel.Gifts;
        if (gifts.Get(giftId) is not null)
        {
            S.Log.Error($"CreateGuildGiftCommand. Gift with id ${giftId} already exists.");
            return ModelCommandErrorType.Error;
        }

        gifts.Items.Add(new GuildGiftModel { Id = giftId, Type = type, EndTime = endTime });
        return ModelCommandErrorType.Ok;
    }
}

public sealed class CollectGuildGiftCommand(string giftId) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var player = S.PlayerModel;
        if (player.GuildModel.GiftsModel.Gifts.Get(giftId) is not { } gift)
        {
            S.Log.Error($"CollectGuildGiftCommand. Gift with id ${giftId}");
            return ModelCommandErrorType.Error;
        }

        if (!gift.CanCollect())
            return ModelCommandErrorType.Error;

        gift.Collected = true;
        var rewards = player.GachaModel.GetGachaRewards(
            $"{GuildGiftModel.GetGiftCurrency(gift.Type)}:{GuildGiftModel.GetGiftAmount(gift.Type)}");
        player.GachaModel.LastGachaResult = rewards;
        player.AddRewards(rewards, canOverflowSoftLimit: true, "guild_gift", gift.Type, giftId);
        player.GuildModel.GiftsModel.GiftCollected(gift.Type);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Forgets gifts that ran out long ago.</summary>
public sealed class UpdateGuildGiftCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.GuildModel.GiftsModel.Gifts.Items.RemoveAll(gift => gift.CanDelete());
        return ModelCommandErrorType.Ok;
    }
}
