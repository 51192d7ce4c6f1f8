using Drovane.Data;
using Drovane.Model.Currencies;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>A pet the player owns.</summary>
public sealed class PetCharacterItemModel : StarredItemModel
{
    private PetCharacterData? _row;

    [JsonProperty("ST")] public PetSkillTreeModel? SkillTreeModel { get; set; }

    public PetCharacterData? PetCharacterData => _row ??= S.GameData.GetPetCharacter(Id);

    /// <summary>What the next level takes. Null when there is none.</summary>
    public PetCharacterUpgradesData? PetUpgradeData => S.GameData.GetPetCharacterUpgrade(Level);

    public PetCharacterPromotionData? PromotionData => S.GameData.GetPetCharacterPromotion(Id, Level);

    public override int UpgradePrice => PetUpgradeData?.Price ?? int.MaxValue;

    public override int LvlUpCurrencyNeeded => PetUpgradeData?.Treats ?? int.MaxValue;

    public int PetStandardLvlUpCurrencyAmount => GetOwned(CurrencyType.PetTreat);

    public override bool HasLvlUpCurrency => PetStandardLvlUpCurrencyAmount >= LvlUpCurrencyNeeded;

    public override int UpgradePromotionPrice => PromotionData?.Materials ?? 0;

    public override int PromotionCurrencyAmount => GetOwned(CurrencyType.PetMedal);

    public bool CanUpgrade => !IsMaxLevel && HasLvlUpCurrency;

    /// <summary>A pet is not meant to outgrow its player.</summary>
    public bool CanUpgradeOrPromoteWithSoft => CanUpgrade && Level < S.PlayerModel.PlayerLevelModel.Level && HasPromotionCurrency
        && Cashier.CanAfford(CurrencyType.Soft, UpgradePrice, currencyExchangeAllowed: false);

    internal override SkillTreeBase? Tree => SkillTreeModel;

    internal override IStarredData? Row => PetCharacterData;

    protected override bool IsOwned => S.PlayerModel.PetCharactersModel.HasUnlocked(Id);

    /// <summary>Biscuits from the first level to this one.</summary>
    public static int GetLvlUpTreatsNeededToReachLevel(int level) =>
        S.GameData.PetCharacterUpgrades.Where(row => row.Level < level).Sum(row => row.Treats);
}
