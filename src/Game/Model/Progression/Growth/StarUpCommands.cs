/*
 * Gives a hero or a pet its next star and turns shards that have become useless into rings.
 * Execute in the base class checks, raises the stars, pays, asks GetSurplus whether a kind of
 * shard is now of no use, converts what is left of it and announces the star. The derived commands
 * hold the rules for the surplus and the announcements. The order matters: the surplus is judged
 * by the new stars and counted after the payment.
 */
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;
using Drovane.Social;

namespace Drovane.Model.Progression;

/// <summary>Gives a hero or a pet one more star. Shards that no further star needs become rings.</summary>
/// <param name="id">Who.</param>
/// <param name="action">Names the payment.</param>
/// <param name="leftOverAction">Names the rings.</param>
/// <param name="onlyTestIfSuccess">Says how it would end, and changes nothing.</param>
public abstract class StarUpCommandBase<T>(string id, string action, string leftOverAction, bool onlyTestIfSuccess)
    : IModelCommand where T : StarredItemModel, new()
{
    public bool OnlyTestIfSuccess { get; } = onlyTestIfSuccess;

    protected abstract StarredInventoryModel<T> Owned { get; }

    /// <summary>What the log calls it.</summary>
    protected abstract string Kind { get; }

    public ModelCommandErrorType Execute()
    {
        // The data row is required as well, because GetSurplus reads the shard types from it
        // without a check of its own.
        if (Owned.Get(id) is not { Row: not null } item)
            return CommandHelpers.Refuse($"{GetType().Name} {Kind} '{id}' not found");
        if (item.IsMaxStarsLevel)
            return CommandHelpers.Refuse($"{GetType().Name} character '{id}' is at max level: {item.Level}");

        // The price of the next star goes by the stars held, so both are read before Stars++.
        // Afterwards they would belong to the star after it.
        var (currency, price) = (item.UpgradeStarCurrencyType, item.UpgradeStarCost);
        if (!Cashier.CanAfford(currency, price, currencyExchangeAllowed: false))
            return CommandHelpers.Refuse($"{GetType().Name}: Cannot afford: {id}", ModelCommandErrorType.NotEnoughCurrency);
        // All checks are done and nothing has changed yet, which is what a test run promises.
        if (OnlyTestIfSuccess)
            return ModelCommandErrorType.Ok;

        item.Stars++;
        Owned.UpdateBlackboardStats();
        // Paid before the conversion below, which empties the stock of a surplus shard and could
        // otherwise take the price with it. item.Stars is already the new number here.
        Cashier.Pay(currency, price, currencyExchangeAllowed: true, action, id, $"{item.Stars}");
        // The default pair has 0 rings per shard and fails the pattern, so it means that nothing
        // is surplus. A setting of 0 turns the conversion off in the same way.
        if (GetSurplus(item) is (var surplus, > 0 and var rings))
            ConvertToRings(surplus, rings);
        Announce(item);
        return ModelCommandErrorType.Ok;
    }

    /// <summary>Shards that are of no more use, and the rings that one is worth.</summary>
    protected abstract (CurrencyType Shards, int RingsPerShard) GetSurplus(T item);

    protected abstract void Announce(T item);

    private void ConvertToRings(CurrencyType shards, int ringsPerShard)
    {
        // Takes the whole stock: 7 shards left at 3 rings each become 21 rings. The count is kept,
        // so the rings given and the shards removed match.
        var count = S.PlayerModel.CurrencyInventory.GetAmount(shards);
        if (count == 0)
            return;

        var rewards = new RewardListModel();
        rewards.AddReward(new RewardItemModel(nameof(CurrencyType.Ring), -1, count * ringsPerShard), combineSameRewards: false);
        S.PlayerModel.AddRewards(rewards, canOverflowSoftLimit: true, leftOverAction, id);
        S.PlayerModel.CurrencyInventory.RemoveItemAmount(shards.ToString(), count);
    }
}

public sealed class UpgradeCharacterStarCommand(string characterId, bool onlyTestIfSuccess) : StarUpCommandBase<CharacterItemModel>(
    characterId, "upgrade_character_star", "character_max_shards_left_over", onlyTestIfSuccess)
{
    public string CharacterId { get; } = characterId;

    protected override StarredInventoryModel<CharacterItemModel> Owned => S.PlayerModel.CharactersModel;

    protected override string Kind => "character";

    /// <summary>
    /// The first matching arm wins. At the last star the super shards are surplus, so 5 of them
    /// give 40 rings at the default of 8. From MaxStarsNormal up to there it is the normal shards,
    /// checked again at each further star. Below that, nothing is converted. With the arms swapped,
    /// a hero at the last star who also meets the second condition would never have super shards
    /// converted.
    /// </summary>
    protected override (CurrencyType Shards, int RingsPerShard) GetSurplus(CharacterItemModel item) => item switch
    {
        { IsMaxStarsLevel: true } => (item.Row!.SuperCurrencyType, S.GameData.GetConfig("Characters.RingsPerSuperShards", 8)),
        { Stars: >= StarredItemModel.MaxStarsNormal } => (item.Row!.CurrencyType, S.GameData.GetConfig("Characters.RingsPerShard", 3)),
        _ => default,
    };

    protected override void Announce(CharacterItemModel item)
    {
        S.PlayerModel.CharactersModel.RaiseChanged(CharactersModel.EventCharacterStarUpgraded, item.Id);
        S.PlayerModel.SavePlayerProfile();
        GuildSharedCharactersManager.UpdateCharacterAsync(item.Id).WrapErrors();
        // Sent for every new star, and skipped when there is no guild service.
        S.GuildsService?.SendChatMessage(ChatConstants.ChatMessageCharacterNewStar, item.Id, $"{item.Stars}");
    }
}

public sealed class UpgradePetStarCommand(string petId, bool onlyTestIfSuccess) : StarUpCommandBase<PetCharacterItemModel>(
    petId, "upgrade_pet_star", "pet_max_shards_left_over", onlyTestIfSuccess)
{
    public string PetId { get; } = petId;

    protected override StarredInventoryModel<PetCharacterItemModel> Owned => S.PlayerModel.PetCharactersModel;

    protected override string Kind => "pet";

    /// <summary>
    /// Pets convert at the last star only, and then their super shards. Before that the default
    /// pair tells Execute to leave the stock alone.
    /// </summary>
    protected override (CurrencyType Shards, int RingsPerShard) GetSurplus(PetCharacterItemModel item) =>
        item.IsMaxStarsLevel ? (item.Row!.SuperCurrencyType, S.GameData.GetConfig("Pets.RingsPerShard", 3)) : default;

    protected override void Announce(PetCharacterItemModel item)
    {
        // Pets with many stars strengthen every hero.
        S.PlayerModel.UpdateMaximumPower();
        // Saved after the power update, so that what it changes in the player goes into the same
        // save.
        S.PlayerModel.SavePlayerProfile();
        GuildSharedCharactersManager.UpdatePetCharacterAsync().WrapErrors();
        S.GuildsService?.SendChatMessage(ChatConstants.ChatMessagePetNewStar, item.Id, $"{item.Stars}");
    }
}
