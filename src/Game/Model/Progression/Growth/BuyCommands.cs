/*
 * Unlocks a hero or a pet for the shards its data row asks. Execute in the base class runs the
 * whole purchase: it checks the row, the ownership and the price, and only then adds the item,
 * pays and announces it. The two derived commands supply the inventory to add to, the name of the
 * payment and the announcement.
 */
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Records;
using Drovane.Social;

namespace Drovane.Model.Progression;

/// <summary>Unlocks a hero or a pet with its shards.</summary>
public abstract class BuyCommandBase<T>(string id, string action) : IModelCommand where T : StarredItemModel, new()
{
    protected abstract StarredInventoryModel<T> Owned { get; }

    public ModelCommandErrorType Execute()
    {
        if (Owned.FindRow(id) is not { } row)
            return ModelCommandErrorType.Error;
        if (Owned.HasUnlocked(id))
            return CommandHelpers.Refuse($"{GetType().Name}: {id} is unlocked");
        // With exchange off, the shards themselves must cover the price.
        if (!Cashier.CanAfford(row.CurrencyType, row.UnlockShards, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"{GetType().Name}: Cannot afford: {id}", ModelCommandErrorType.NotEnoughCurrency);

        // The stars are set right after adding, because the statistics and the announcement that
        // follow should see the starting stars and not those of a blank item.
        var bought = Owned.AddCharacter(id)!;
        bought.Stars = row.StartStar;
        Owned.UpdateBlackboardStats();
        Cashier.Pay(row.CurrencyType, row.UnlockShards, currencyExchangeAllowed: true, action, id);
        S.PlayerModel.ProgressMade();
        Announce(bought);
        return ModelCommandErrorType.Ok;
    }

    /// <summary>
    /// Called last, when the item is owned and paid for.
    /// </summary>
    protected abstract void Announce(T bought);
}

public sealed class BuyCharacterCommand(string characterId) : BuyCommandBase<CharacterItemModel>(characterId, "buy_character")
{
    public string CharacterId { get; } = characterId;

    protected override StarredInventoryModel<CharacterItemModel> Owned => S.PlayerModel.CharactersModel;

    protected override void Announce(CharacterItemModel bought)
    {
        // Buying a hero also completes a tutorial, which buying a pet does not.
        Tutorials.Complete("Hero");
        // Without a guild service the message is skipped and the purchase still counts.
        S.GuildsService?.SendChatMessage(ChatConstants.ChatMessageCharacterUnlocked, bought.Id, $"{bought.Stars}");
    }
}

public sealed class BuyPetCommand(string petId) : BuyCommandBase<PetCharacterItemModel>(petId, "buy_pet")
{
    public string PetId { get; } = petId;

    protected override StarredInventoryModel<PetCharacterItemModel> Owned => S.PlayerModel.PetCharactersModel;

    protected override void Announce(PetCharacterItemModel bought) =>
        S.GuildsService?.SendChatMessage(ChatConstants.ChatMessagePetUnlocked, bought.Id, $"{bought.Stars}");
}
