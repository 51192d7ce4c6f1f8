using Drovane.Model.Ads;
using Drovane.Model.Currencies;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Run;

namespace Drovane.Model;

public sealed partial class PlayerModel
{
    private const string DailyFreebieId = "DailyFree";

    internal static readonly EquipmentType[] EquipmentSlots =
    [
        EquipmentType.Weapon, EquipmentType.Armor, EquipmentType.GearLeft,
        EquipmentType.GearRight, EquipmentType.Gloves, EquipmentType.Boots,
    ];

    /// <summary>Gives a brand-new player what everyone starts with. The model must be the registered one.</summary>
    public void InitializeNewPlayerModel()
    {
        SeedRandom();
        InitCurrencies();
        AdPlacementModels = [.. S.GameData.Mediation.Select(row => new AdPlacementModel { Placement = row.Placement })];
        LastTimePlayed = GetTimeNowMilli() / 1000;
        CreateTime = Time.Clock.UtcNow;
        Init();
    }

    /// <summary>The free daily card, which every player has.</summary>
    public static void InitDailyFreebie(ShopModel shopModel)
    {
        var card = shopModel.DailyCardModels.GetOrCreate(DailyFreebieId);
        if (card.MaxPurchasedReached)
            return;

        card.CollectFirstRewardImmediately = true;
        card.AddNewCard();
    }

    private void InitCurrencies()
    {
        AddCurrency(CurrencyType.Soft, S.GameData.GetConfig("Currency.Soft.Start", 0), SoftCurrencyLimit);
        AddCurrency(CurrencyType.Hard, S.GameData.GetConfig("Currency.Hard.Start", 0));
        AddCurrency(CurrencyType.Revival, S.GameData.GetConfig("Currency.Revival.Start", 0));
        var energy = AddCurrency(CurrencyType.Energy, EnergyConfig.SoftLimit, EnergyConfig.SoftLimit);
        energy.AddRechargingModel(looping: true, EnergyConfig.RechargeSeconds);
        energy.RechargeCurrencyModel = new RechargeCurrencySimpleModel(CurrencyType.Energy);
    }

    private CurrencyModel AddCurrency(CurrencyType type, int amount, int softLimit = int.MaxValue)
    {
        var currency = new CurrencyModel(type, amount, softLimit);
        CurrencyInventory.InitItem(currency);
        return currency;
    }

    private void Init()
    {
        CurrentWorld = 0;
        CurrentCharacter = S.GameData.Characters[0].Id;
        CharactersModel.AddCharacter(CurrentCharacter);
        ArenaPvPModel.SetDefender(CurrentCharacter);
        CoreGameModel = new CoreGameModel();
        UpgradesModel = new UpgradesModel { CanShowBoostNotification = true };
        CurrentWorldStartTime = Time.Clock.UtcNow;
        WorldAlternativeDifficulties = [];
        EquipmentModel = new EquipmentModel(EquipmentSlots);
        KeepsakesModel = new KeepsakesModel();
        if (S.GameData.GetConfig("Player.StartWeapon", "") is { Length: > 0 } weapon)
            EquipmentModel.Equip(EquipmentModel.AddEquipment(weapon, 0), EquipmentModel.FindTargetSlotIndex(EquipmentType.Weapon));
        InitDailyFreebie(ShopModel);
    }

    private void SeedRandom() => Random = new Random((int)Time.Clock.UtcNow.Ticks);
}
