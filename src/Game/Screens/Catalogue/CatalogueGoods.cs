using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;
using Drovane.Screens.Equipment;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Catalogue;

/// <summary>The catalogue's lists of what is counted: currencies, and what upgrades take.</summary>
public static class CatalogueGoods
{
    private static readonly CurrencyType[] BasicResources =
    [
        CurrencyType.Soft, CurrencyType.Hard, CurrencyType.Energy, CurrencyType.Skin, CurrencyType.Revival, CurrencyType.EventFreeRecharge,
        CurrencyType.KeyWood, CurrencyType.KeyGold, CurrencyType.KeySummon, CurrencyType.KeyPetSummon, CurrencyType.KeyKeepsakes,
        CurrencyType.KeyHero, CurrencyType.KeyPet, CurrencyType.KeyCrate, CurrencyType.EKeyMetal, CurrencyType.EKeyPoison,
        CurrencyType.EKeyIce, CurrencyType.EKeyFire, CurrencyType.EKeyLightning, CurrencyType.EKeyMagic, CurrencyType.EKeyVoid,
        CurrencyType.EKeyBlack, CurrencyType.GuildCoin, CurrencyType.TowerPoints, CurrencyType.ArenaChip,
    ];

    private static readonly CurrencyType[] EventResources =
    [
        CurrencyType.SeasonalPassToken, CurrencyType.BoardGameDice, CurrencyType.Gambit, CurrencyType.MiniGameWheel, CurrencyType.PiggyBank,
        CurrencyType.TitanPoints,
    ];

    public static CatalogueSection[] GetResources() =>
    [
        new("Everyday", static () => OfCurrencies(BasicResources)),
        new("Events", static () => OfCurrencies(EventResources)),
        new("MagicItems", static () => OfCurrencies(MagicItemViewModel.All)),
    ];

    public static CatalogueSection[] GetUpgrades() =>
    [
        new("Heroes", static () => GetHeroMaterials().Concat(GetShards(S.GameData.Characters, CurrencyType.Ring))),
        new("Pets", static () => GetShards(S.GameData.PetCharacters, CurrencyType.PetTreat, CurrencyType.Ring, CurrencyType.PetMedal)),
        new("Parts", static () => S.GameData.Equipments.Select(static row => EquipmentModel.GetMaterialId(row.Id))
            .Append(EquipmentModel.ComponentRainbow).Select(static id => Of(id,
                () => S.PlayerModel.EquipmentModel.Materials.GetAmount(id)))),
    ];

    private static IEnumerable<CatalogueEntry> GetHeroMaterials() => Enum.GetValues<ElementalTypes>()
        .Where(static element => element != ElementalTypes.None).Select(static element => $"ChLvlUpCur{element}")
        .Append("CharacterPromotion")
        .Select(static id => Of(id, () => S.PlayerModel.CharactersModel.LevelUpCurrencyInventoryModel.GetAmount(id)));

    private static IEnumerable<CatalogueEntry> GetShards(IReadOnlyList<IStarredData> rows, params CurrencyType[] between) =>
        OfCurrencies([.. rows.Select(static row => row.CurrencyType).Order(), .. between,
            .. rows.Select(static row => row.SuperCurrencyType).Order()]);

    // A currency that this game never hands out has no name, and is left out.
    private static IEnumerable<CatalogueEntry> OfCurrencies(IEnumerable<CurrencyType> types) => types.Distinct()
        .Where(static type => $"{type}".Contains("Shard", StringComparison.Ordinal)
            || S.Localization.TextExist("Generic.Currency." + MagicItemHelpers.GetIdWithoutRarity(type)))
        .Select(static type => Of($"{type}", () => S.PlayerModel.CurrencyInventory.GetAmount(type)));

    private static CatalogueEntry Of(string id, Func<int> owned)
    {
        var reward = RewardItemViewModelFactory.CreateSummaryViewModel(new RewardItemModel(id, 0, owned()));
        return new(id, reward?.Name ?? "", reward?.Icon) { Owned = owned, Describe = () => reward?.TooltipText };
    }
}
