using Drovane.Model.Achievements;
using Drovane.Model.Ads;
using Drovane.Model.Currencies;
using Drovane.Model.Features;
using Drovane.Model.Inventories;
using Drovane.Model.Levels;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using Drovane.Model.Records;
using Drovane.Model.Run;
using Drovane.Model.Timers;
using Drovane.Social;
using Newtonsoft.Json;

namespace Drovane.Model;

/// <summary>
/// Everything the game keeps about its player, saved as one document. Only commands change it. Here stand the saved
/// members, whose names and numbers are fixed for ever; what the model can do stands in the other files, by subject.
/// </summary>
public sealed partial class PlayerModel
{
    /// <summary>The version of the game that this model was last brought up to.</summary>
    public string? ModelVersion { get; set; }

    /// <summary>The version before that.</summary>
    public string? LastModelVersion { get; set; }

    /// <summary>Commands that succeeded: the age of this model, by which it is compared with the server's copy.</summary>
    public long CommandCount { get; set; }

    public DateTime LastSaveTime { get; set; }

    public DateTime LatestBackup { get; set; }

    public DateTime CreateTime { get; set; }

    public string? InstallSource { get; set; }

    public string? InstallMode { get; set; }

    public string? SocialId { get; set; }

    /// <summary>The highest power any hero had.</summary>
    public int Power { get; set; }

    /// <summary>Accounts that saved this model, the latest first.</summary>
    public List<string> ModelIdHistory { get; set; } = [];

    public string? PlayerName { get; set; }

    public string? GameDataId { get; set; }

    public bool IsDev { get; set; }

    public string? CountryCode { get; set; }

    public string? RegionCode { get; set; }

    public string? CountryFlagEmoji { get; set; }

    public int RestoredCount { get; set; }

    [JsonProperty("DSC")] public int DevicesSwitchCount { get; set; }

    public PlayerLevelModel PlayerLevelModel { get; set; } = new();

    public BlackboardModel BlackboardModel { get; set; } = new();

    public CurrencyInventory CurrencyInventory { get; set; } = new();

    public ShopModel ShopModel { get; set; } = new();

    public RareOffersModel RareOffersModel { get; set; } = new();

    public AchievementManagerModel AchievementManagerModel { get; set; } = new();

    public TutorialModel TutorialModel { get; set; } = new();

    public NewItemsModel NewItemsModel { get; set; } = new();

    public GachaModel GachaModel { get; set; } = new();

    public InboxModel InboxModel { get; set; } = new();

    public GuildModel GuildModel { get; set; } = new();

    public LiveEventsModel LiveEventsModel { get; set; } = new();

    public BadgeInventory BadgeInventory { get; set; } = new();

    public FeatureSwitchModel FeatureSwitchModel { get; set; } = new();

    public LeaguesModel LeaguesModel { get; set; } = new();

    public SeasonalPassModel SeasonalPassModel { get; set; } = new();

    public BoostsModel BoostsModel { get; set; } = new();

    public PromoCodesModel PromoCodesModel { get; set; } = new();

    public LiveOpsModel LiveOpsModel { get; set; } = new();

    public EventPromotionModel EventPromotionModel { get; set; } = new();

    public List<AdPlacementModel> AdPlacementModels { get; set; } = [];

    public AdMegaboxModel AdMegaboxModel { get; set; } = new();

    public CooldownModel CooldownModel { get; set; } = new();

    public bool BlockRename { get; set; }

    public bool HasOpenedOfferWall { get; set; }

    public int OfferWallCreditsToReceive { get; set; }

    public int OfferWallLastBalance { get; set; }

    public int OfferWallCurrentBalance { get; set; }

    /// <summary>Times the player went on after dying in this run.</summary>
    public int ContinueUsed { get; set; }

    [JsonProperty("CUCT")] public CurrencyType ContinueUsedCurrencyType { get; set; }

    [JsonProperty("CUCA")] public int ContinueUsedCurrencyAmount { get; set; }

    public bool TermsAccepted { get; set; }

    [JsonProperty("Terms")] public int TermsAcceptedVersion { get; set; }

    /// <summary>Real money, like the history.</summary>
    public decimal Spent { get; set; }

    /// <summary>Single payments by their moment.</summary>
    public Dictionary<long, decimal> SpentHistory { get; set; } = [];

    /// <summary>In seconds.</summary>
    public long LastTimePlayed { get; set; }

    /// <summary>Scores that could not be posted yet, by league.</summary>
    public Dictionary<string, long> LeagueScoreToPost { get; set; } = [];

    public EquipmentModel EquipmentModel { get; set; } = new();

    public CharactersModel CharactersModel { get; set; } = new();

    public PetCharactersModel PetCharactersModel { get; set; } = new();

    [JsonProperty("PPR")] public PlayerProgressionRewardsModel PlayerProgressionRewardsModel { get; set; } = new();

    [JsonProperty("PLR")] public PlayerProgressionLevelRewardsModel PlayerProgressionLevelRewardsModel { get; set; } = new();

    [JsonProperty("TG")] public TopGuildsModel TopGuildsModel { get; set; } = new();

    [JsonProperty("BM")] public BannersModel BannersModel { get; set; } = new();

    /// <summary>A newly opened world the menu still shows as new; -1 for none. The first world is never new, so 0 isn't saved.</summary>
    [JsonProperty("LUW")] public int LastUnplayedWorld { get; set; } = -1;

    /// <summary>The world of the run under way or last played.</summary>
    public int PlayedWorld { get; set; }

    /// <summary>The world chosen in the menu.</summary>
    public int CurrentWorld { get; set; }

    public DateTime CurrentWorldStartTime { get; set; }

    public Dictionary<int, WorldAlternativeDifficulty>? WorldAlternativeDifficulties { get; set; }

    /// <summary>Where saves kept the tower before it had a model of its own.</summary>
    public int TowerFloor { get; set; }

    public int NumberOfTriesInCurrentFloor { get; set; }

    public long FirstPerkTime { get; set; }

    public bool IsEndlessHordeModeGameOver { get; set; }

    /// <summary>The chosen hero.</summary>
    public string CurrentCharacter { get; set; } = "";

    /// <summary>Null outside runs.</summary>
    public CoreGameModel? CoreGameModel { get; set; }

    public UpgradesModel UpgradesModel { get; set; } = new();

    public PerksInventoryModel PerksInventory { get; set; } = new();

    public TeamSelectiomModel TeamSelectiomModel { get; set; } = new();

    public ElementalTowersModel ElementalTowersModel { get; set; } = new();

    public EndlessTowerModel EndlessTowerModel { get; set; } = new();

    public ArenaPvPModel ArenaPvPModel { get; set; } = new();

    public TrialsModel TrialsModel { get; set; } = new();

    public SkinsModel SkinsModel { get; set; } = new();

    /// <summary>Null until a board game is played.</summary>
    public BoardGameModel? BoardGameModel { get; set; }

    public KeepsakesModel KeepsakesModel { get; set; } = new();

    public NewKeysModel NewKeysModel { get; set; } = new();

    /// <summary>The menu may be entered after the run.</summary>
    public bool AllowEnterMeta { get; set; }

    /// <summary>Energy the player gets back if this run comes to nothing.</summary>
    [JsonProperty("ER")] public int EnergyRefundable { get; set; }

    /// <summary>Drawn from where luck should not repeat after a restart.</summary>
    [JsonIgnore] public Random Random { get; private set; } = new();

    /// <summary>How far the device's clock runs ahead of the server's, in milliseconds. Told by the start-up, never saved.</summary>
    [JsonIgnore] public long ClockOffset { get; set; }
}
