/*
 * Raises a hero or a pet by one level. Execute in the base class makes all its checks first, stops
 * there for a test run, and otherwise pays the coins, takes the materials, raises the level,
 * announces it and saves. The derived commands decide which inventory the materials come from and
 * who hears of the new level. No check changes anything, so a refused command leaves the player as
 * before.
 */
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Social;

namespace Drovane.Model.Progression;

/// <summary>Raises a hero or a pet by one level, for coins, its food and now and then a promotion.</summary>
/// <param name="id">Who.</param>
/// <param name="action">Names the payments.</param>
/// <param name="onlyTestIfSuccess">Says how it would end, and changes nothing.</param>
public abstract class LevelUpCommandBase<T>(string id, string action, bool onlyTestIfSuccess) : IModelCommand
    where T : StarredItemModel, new()
{
    public bool OnlyTestIfSuccess { get; } = onlyTestIfSuccess;

    protected string Action { get; } = action;

    protected abstract StarredInventoryModel<T> Owned { get; }

    /// <summary>What the log calls it.</summary>
    protected abstract string Kind { get; }

    public ModelCommandErrorType Execute()
    {
        if (Owned.Get(id) is not { } item)
            return Refuse("not found");
        // Missing food is refused without a result of its own, so it gets the default of
        // CommandHelpers.Refuse. Missing coins or promotion material give NotEnoughCurrency.
        if (!item.HasLvlUpCurrency)
            return Refuse("not enough level up currency");
        if (item.IsMaxLevel)
            return Refuse($"is at max level: {item.Level}");

        // Read once, before anything changes, so that the checks and the payment use the same
        // amounts.
        var (price, promotion) = (item.UpgradePrice, item.UpgradePromotionPrice);
        if (!Cashier.CanAfford(CurrencyType.Soft, price, currencyExchangeAllowed: true))
            return CommandHelpers.Refuse($"{GetType().Name} cant pay for {Kind} '{id}'", ModelCommandErrorType.NotEnoughCurrency);
        if (!item.HasPromotionCurrency)
            return CommandHelpers.Refuse($"{GetType().Name} cant pay for {Kind} '{id}' promotion", ModelCommandErrorType.NotEnoughCurrency);
        // Must stay behind the last check and before the first payment, or a test would miss a
        // reason to refuse or cost something.
        if (OnlyTestIfSuccess)
            return ModelCommandErrorType.Ok;

        // The level has not risen yet, hence the + 1: from level 9 the payments are recorded with
        // "10".
        var newLevel = $"{item.Level + 1}";
        Cashier.Pay(CurrencyType.Soft, price, currencyExchangeAllowed: true, Action, id, newLevel);
        // Comes before Level++, because the amounts of food are read from the item while it still
        // has its old level.
        TakeMaterials(item, promotion, newLevel);
        // A promotion price of 0 means this level needs none, and then it does not count as one.
        if (promotion > 0)
            S.PlayerModel.BlackboardModel.IncreaseCounter("CharacterPromote", 1);
        // Raised before Announce, which passes on item.Level, and before the save, which should
        // contain the new level.
        item.Level++;
        Announce(item);
        S.PlayerModel.SavePlayerProfile();
        S.PlayerModel.ProgressMade();
        return ModelCommandErrorType.Ok;
    }

    /// <summary>
    /// Runs after the coins are paid and before the level rises. The promotion may be 0.
    /// </summary>
    protected abstract void TakeMaterials(T item, int promotion, string newLevel);

    protected abstract void Announce(T item);

    private ModelCommandErrorType Refuse(string why) => CommandHelpers.Refuse($"{GetType().Name} {Kind} '{id}' {why}");
}

public sealed class UpgradeCharacterCommand(string characterId, bool onlyTestIfSuccess)
    : LevelUpCommandBase<CharacterItemModel>(characterId, "levelup_character", onlyTestIfSuccess)
{
    public string CharacterId { get; } = characterId;

    protected override StarredInventoryModel<CharacterItemModel> Owned => S.PlayerModel.CharactersModel;

    protected override string Kind => "character";

    protected override void TakeMaterials(CharacterItemModel item, int promotion, string newLevel)
    {
        // Rainbow material stands in for part of the food: 30 needed with 12 rainbow takes 18 of
        // the hero's own food and 12 rainbow. Both numbers are read before the first Take changes
        // the stock, so the split holds for all removals.
        var (needed, rainbow) = (item.LvlUpCurrencyNeeded, item.RainbowLvlUpCurrencyNeeded);
        Take(CharactersModel.Promotion, promotion);
        Take(item.LvlUpCurrencyId, needed - rainbow);
        Take(CharactersModel.RainbowMaterial, rainbow);

        void Take(string material, int amount)
        {
            // Any of the three amounts can be 0, for instance the promotion on most levels or the
            // own food when rainbow covers it all; those removals are left out.
            if (amount > 0)
                S.PlayerModel.CharactersModel.LevelUpCurrencyInventoryModel.RemoveItemAmount(material, amount, Action, item.Id, newLevel);
        }
    }

    protected override void Announce(CharacterItemModel item)
    {
        S.PlayerModel.BlackboardModel.SetCounterMax(CharactersModel.BlackboardMaxCharacterLevel, item.Level);
        S.PlayerModel.CharactersModel.RaiseChanged(CharactersModel.EventCharacterUpgraded, item.Id);
        // Not awaited, so the level-up succeeds whatever becomes of the guild update.
        GuildSharedCharactersManager.UpdateCharacterAsync(item.Id).WrapErrors();
    }
}

public sealed class UpgradePetCommand(string petId, bool onlyTestIfSuccess)
    : LevelUpCommandBase<PetCharacterItemModel>(petId, "levelup_pet", onlyTestIfSuccess)
{
    public string PetId { get; } = petId;

    protected override StarredInventoryModel<PetCharacterItemModel> Owned => S.PlayerModel.PetCharactersModel;

    protected override string Kind => "pet";

    protected override void TakeMaterials(PetCharacterItemModel item, int promotion, string newLevel)
    {
        // Pets pay medals and treats from the player's common currencies, while heroes have an
        // inventory of their own for level-up materials.
        var currencies = S.PlayerModel.CurrencyInventory;
        if (promotion > 0)
            currencies.RemoveItemAmount(nameof(CurrencyType.PetMedal), promotion, Action, item.Id, newLevel);
        currencies.RemoveItemAmount(nameof(CurrencyType.PetTreat), item.LvlUpCurrencyNeeded, Action, item.Id, newLevel);
    }

    protected override void Announce(PetCharacterItemModel item) => GuildSharedCharactersManager.UpdatePetCharacterAsync().WrapErrors();
}
