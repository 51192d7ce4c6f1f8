/*
 * Holds each table as a list of rows, which most lookups of this class scan from the top at each
 * call. Sheet gives the name of the table behind a list, which can differ from that of the
 * property, as with GachaBox and GachaBoxes. Lists start empty, so a lookup in a table without
 * rows finds nothing instead of failing on null. MergeLiveOpsGameData appends the overlay's rows
 * and sets the times of shop items; SetOwnValue writes single values into rows, which stay until
 * TakeOwnValuesBack restores them.
 */
namespace Drovane.Data;

/// <summary>
/// All tables of the game. Read once at the start and never changed, except that the live-ops overlay adds rows.
/// Rows are shared: keep them, but don't write to them. Where a lookup finds several rows, the first in the table counts.
/// </summary>
public sealed partial class GameData
{
    /// <summary>
    /// Values are kept as text and converted to the type that GetConfig is asked for.
    /// GetConfigArray and ConfigValue remember what they read, so whoever changes a row must call
    /// ForgetSettings, or the old values stay in use.
    /// </summary>
    [Sheet("Config")] public List<ConfigItem> ConfigItems { get; set; } = [];
    [Sheet("ShopCategories")] public List<ShopCategoryData> ShopCategories { get; set; } = [];
    /// <summary>
    /// GetShopItem uses an index here instead of a scan. ApplyShopItemTimes overwrites StartTime
    /// and AvailableDuration of an item when a rule in LiveOps names it and is running at that
    /// moment.
    /// </summary>
    [Sheet("ShopItems")] public List<ShopItemData> ShopItems { get; set; } = [];
    [Sheet("StoreProducts")] public List<StoreProductData> StoreProducts { get; set; } = [];
    [Sheet("DailyCards")] public List<DailyCardData> DailyCardDatas { get; set; } = [];
    [Sheet("PlayerLevels")] public List<PlayerLevelsData> PlayerLevels { get; set; } = [];
    [Sheet("Achievements")] public List<AchievementData> Achievements { get; set; } = [];
    [Sheet("Tutorial")] public List<TutorialData> Tutorial { get; set; } = [];
    [Sheet("Features")] public List<FeaturesData> Features { get; set; } = [];
    /// <summary>
    /// An Id repeats, with one row for each thing the box can hold. Row order counts:
    /// GetGachaBoxFirstReward and GetGachaBoxChestInfo read the first row, and GetUnlockedAdBoosts
    /// names the rows by position, from AdBoostGacha0 on.
    /// </summary>
    [Sheet("GachaBox")] public List<GachaBoxData> GachaBoxes { get; set; } = [];
    [Sheet("Mediation")] public List<MediationData> Mediation { get; set; } = [];
    /// <summary>
    /// Id alone does not settle a row: GetLeagueCycleData asks for LeagueId too.
    /// </summary>
    [Sheet("LeagueCycles")] public List<LeagueCycleData> LeagueCycles { get; set; } = [];
    [Sheet("LeagueRewards")] public List<LeagueRewardsData> LeagueRewards { get; set; } = [];
    [Sheet("LeaguePromotions")] public List<LeaguePromotionsData> LeaguePromotions { get; set; } = [];
    [Sheet("LiveEvents")] public List<LiveEventData> LiveEvents { get; set; } = [];

    /// <summary>Filled by the live-ops overlay only.</summary>
    public List<EventPromotionData> EventPromotions { get; set; } = [];

    [Sheet("LiveEventDetails")] public List<LiveEventDetailData> LiveEventDetails { get; set; } = [];
    [Sheet("SeasonalPass")] public List<SeasonalPassData> SeasonalPass { get; set; } = [];
    [Sheet("SeasonalPassRewards")] public List<SeasonalPassRewardsData> SeasonalPassRewards { get; set; } = [];
    [Sheet("PromoCodes")] public List<PromoCodeData> PromoCodes { get; set; } = [];
    [Sheet("LiveOps")] public List<LiveOpsData> LiveOps { get; set; } = [];
    [Sheet("Segmentation")] public List<SegmentationData> Segmentation { get; set; } = [];
    [Sheet("ChestWithLevels")] public List<ChestWithLevelData> ChestWithLevelDatas { get; set; } = [];
    [Sheet("GuildEmblems")] public List<GuildEmblemData> GuildEmblemDatas { get; set; } = [];
    [Sheet("CalendarOffers")] public List<CalendarOffersData> CalendarOffersDatas { get; set; } = [];
    [Sheet("GiftPath")] public List<GiftPathData> GiftPathDatas { get; set; } = [];
    [Sheet("PiggyBank")] public List<PiggyBankData> PiggyBankDatas { get; set; } = [];
    [Sheet("Vault")] public List<VaultData> VaultDatas { get; set; } = [];
    [Sheet("Characters")] public List<CharacterData> Characters { get; set; } = [];
    [Sheet("CharacterUpgrades")] public List<CharacterUpgradesData> CharacterUpgrades { get; set; } = [];
    [Sheet("CharacterPromotions")] public List<CharacterPromotionData> CharacterPromotions { get; set; } = [];
    [Sheet("Skins")] public List<SkinData> Skins { get; set; } = [];
    [Sheet("SkinBoost")] public List<SkinBoostData> SkinBoosts { get; set; } = [];
    [Sheet("OnePlusOneOffers")] public List<OnePlusOneOfferData> OnePlusOneOfferDatas { get; set; } = [];
    [Sheet("SkillTrees")] public List<SkillTreeData> SkillTrees { get; set; } = [];
    [Sheet("Equipment")] public List<EquipmentData> Equipments { get; set; } = [];
    [Sheet("EquipmentRarities")] public List<EquipmentRaritesData> EquipmentRarities { get; set; } = [];
    [Sheet("EquipmentStatsCurve")] public List<EquipmentStatsCurveData> EquipmentStatsCurves { get; set; } = [];
    [Sheet("EquipmentUpgrades")] public List<EquipmentUpgradesData> EquipmentUpgrades { get; set; } = [];
    [Sheet("Enemies")] public List<EnemyData> Enemies { get; set; } = [];
    [Sheet("PetCharacters")] public List<PetCharacterData> PetCharacters { get; set; } = [];
    [Sheet("PetCharacterPromotions")] public List<PetCharacterPromotionData> PetCharacterPromotions { get; set; } = [];
    [Sheet("PetCharacterUpgrades")] public List<PetCharacterUpgradesData> PetCharacterUpgrades { get; set; } = [];
    [Sheet("PetSkillTrees")] public List<PetSkillTreeData> PetSkillTrees { get; set; } = [];
    [Sheet("RandomEncounters")] public List<RandomEncounterData> RandomEncounters { get; set; } = [];
    /// <summary>
    /// LevelBucket, SpeedRunBucket and TowerBucket are separate groupings of the same rows.
    /// GetLevelsInTowerBucket and GetAllWorldLevelsInBucket look across worlds; the other bucket
    /// lookups also compare WorldId.
    /// </summary>
    [Sheet("Levels")] public List<LevelData> Levels { get; set; } = [];
    [Sheet("LevelObjects")] public List<LevelObjectData> LevelObjects { get; set; } = [];
    /// <summary>
    /// Dependencies holds ids from this same table, and empty entries are skipped. Each copy held
    /// counts against MaxAmount: at 2, CanTakePerk refuses a third.
    /// </summary>
    [Sheet("Perks")] public List<PerksData> Perks { get; set; } = [];
    /// <summary>
    /// Dependencies are resolved within this table. An id that has no row here is still listed as
    /// needed, but nothing behind it is followed.
    /// </summary>
    [Sheet("PetPerks")] public List<PerksData> PetPerks { get; set; } = [];
    /// <summary>
    /// A perk without a row weighs 1. Otherwise the weight comes from WorldWeights under the world,
    /// then under key 0, and is 1 if both are missing. TaggedWeight replaces a weight above 0 when
    /// a held perk has the same Tag.
    /// </summary>
    [Sheet("PerksProbabilities")] public List<PerksProbabilitiesData> PerksProbabilities { get; set; } = [];
    [Sheet("CorePlayerLevels")] public List<CorePlayerLevelsData> CorePlayerLevels { get; set; } = [];
    /// <summary>
    /// The number of a world's rows is taken as the length of its run, so the wrapping in
    /// GetRoomData relies on RoomNumber going up from 0 without gaps. In an endless run with 10
    /// rows, room 10 becomes (10 - 10) % 9 + 1 = 1, room 18 becomes 9 and room 19 is 1 again.
    /// </summary>
    [Sheet("RoomConfiguration")] public List<RoomConfigurationData> RoomConfigurations { get; set; } = [];
    [Sheet("Trials")] public List<TrialData> Trials { get; set; } = [];
    [Sheet("Upgrades")] public List<UpgradesData> Upgrades { get; set; } = [];
    [Sheet("UpgradesEconomy")] public List<UpgradesEconomyData> UpgradesEconomy { get; set; } = [];
    [Sheet("UpgradeMasteryEconomy")] public List<UpgradeMasteryEconomyData> UpgradeMasteryEconomy { get; set; } = [];
    [Sheet("AdBoosts")] public List<AdBoostData> AdBoosts { get; set; } = [];
    [Sheet("MerchantContent")] public List<MerchantContentData> MerchantContents { get; set; } = [];
    [Sheet("MerchantPrices")] public List<MerchantPriceData> MerchantPrices { get; set; } = [];
    [Sheet("ElementalTowers")] public List<ElementalTowerData> ElementalTowers { get; set; } = [];
    /// <summary>
    /// GetHiddenTreasures drops the excluded row before it looks at weights: if that was the only
    /// one with a weight, the others get 1 each.
    /// </summary>
    [Sheet("HiddenTreasure")] public List<HiddenTreasureData> HiddenTreasures { get; set; } = [];
    [Sheet("ProgressionRewards")] public List<ProgressionRewardData> ProgressionRewards { get; set; } = [];
    [Sheet("ProgressionLevelRewards")] public List<ProgressionRewardData> ProgressionLevelRewards { get; set; } = [];
    [Sheet("BoardGameRewards")] public List<BoardGameRewardData> BoardGameRewards { get; set; } = [];
    [Sheet("GuildActivityPlayerRewards")] public List<GuildActivityPlayerRewardData> GuildActivityPlayerRewards { get; set; } = [];
    [Sheet("Banners")] public List<BannerData> Banners { get; set; } = [];
    /// <summary>
    /// Found by position and not by a key, so row order is the order of the floors: with 5 rows,
    /// index 4 is the last and index 7 gives the same row.
    /// </summary>
    [Sheet("DiggingMiniGameLevels")] public List<DigMiniGameLevelData> DiggingMiniGameLevels { get; set; } = [];
    [Sheet("DiggingMiniGameRewards")] public List<DiggingMiniGameRewardData> DiggingMiniGameRewardDatas { get; set; } = [];
    [Sheet("BingoRewardConfig")] public List<BingoRewardConfigData> BingoRewardConfigDatas { get; set; } = [];
    [Sheet("MiniGameEvents")] public List<MiniGameEventData> MiniGameEvents { get; set; } = [];
    [Sheet("MiniGameEventTasks")] public List<MiniGameEventTaskData> MiniGameEventTasks { get; set; } = [];
    [Sheet("MiniGameEventMilestoneRewards")] public List<MiniGameEventMilestoneRewardData> MiniGameEventMilestoneRewards { get; set; } = [];
    [Sheet("MiniGameEventShopItems")] public List<MiniGameEventShopItemData> MiniGameEventShopItems { get; set; } = [];
    [Sheet("Keepsakes")] public List<KeepsakesData> Keepsakes { get; set; } = [];
    [Sheet("KeepsakeSets")] public List<KeepsakeSetData> KeepsakeSets { get; set; } = [];
    [Sheet("DynamicDifficulty")] public List<DynamicDifficultyData> DynamicDifficulty { get; set; } = [];
}
