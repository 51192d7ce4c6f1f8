using Drovane.Model;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A timed event: when it opens, how it is played, what it pays.</summary>
public sealed class LiveEventData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("CA")] public string Category { get; set; } = "";
    [JsonProperty("TI")] public string TextId { get; set; } = "";
    [JsonProperty("CND")] public string Condition { get; set; } = "";

    // A date, or several with commas when the event has no interval.
    [JsonProperty("S"), ValidateDateTime] public string Start { get; set; } = "";
    [JsonProperty("HMM")] public bool HideInMainMenu { get; set; }
    [JsonProperty("RA"), ValidateDuration(allowEmpty: true)] public string RepeatAfter { get; set; } = "";
    [JsonProperty("D"), ValidateDuration] public string Duration { get; set; } = "";
    // Locked until this code is redeemed.
    [JsonProperty("PC")] public string PromoCode { get; set; } = "";

    [JsonProperty("EC")] public int EnergyCost { get; set; }
    [JsonProperty("C")] public int MaxTries { get; set; }
    [JsonProperty("MTRD")] public string MaxTriesRefreshDuration { get; set; } = "";
    // Gems; 0 is an ad.
    [JsonProperty("RP")] public int RechargePrice { get; set; }
    [JsonProperty("MR")] public int MaxRecharges { get; set; }

    [JsonProperty("DIF")] public int Difficulties { get; set; }
    // For each difficulty: reward ids with commas.
    [JsonProperty("PR")] public List<string> PotentialRewards { get; set; } = [];
    [JsonProperty("PRAX")] public string PotentialRewardsAfterWorldX { get; set; } = "";
    // "tag:percent,tag:percent", until the player has reached the world of the config item "WorldX".
    [JsonProperty("GRBX")] public string GachaRulesBeforeWorldX { get; set; } = "";
    [JsonProperty("GRAX")] public string GachaRulesAfterWorldX { get; set; } = "";
    [JsonProperty("L")] public string Leaderboard { get; set; } = "";
    [JsonProperty("LO")] public string LeaderboardOption { get; set; } = "";
    [JsonProperty("GD")] public List<string> GachaRulesDifficulties { get; set; } = [];
    // Low comes first.
    [JsonProperty("LP")] public int ListPriority { get; set; }

    [JsonProperty("SH")] public string ShopId { get; set; } = "";
    [JsonProperty("SC")] public CurrencyType ShopCurrency { get; set; }
    [JsonProperty("SEEC")] public CurrencyType ShopEndedExchangeCurrency { get; set; }
    [JsonProperty("SEEA")] public int ShopEndedExchangeAmount { get; set; }
    // The event that also gets the scores of this one.
    [JsonProperty("P")] public string Parent { get; set; } = "";
    [JsonProperty("TAB")] public string TabId { get; set; } = "";

    [JsonProperty("W"), ValidateWorldIsFree] public int WorldId { get; set; }
    [JsonProperty("T")] public bool Team { get; set; }
    [JsonProperty("SRW")] public int SpeedRunWorldId { get; set; }
    [JsonProperty("ENDL")] public bool Endless { get; set; }
    [JsonProperty("ENDLW")] public bool EndlessWaves { get; set; }
    // Rooms after which another world follows; 0 means 11.
    [JsonProperty("ECW")] public int EndlessChangeWorld { get; set; }
    [JsonProperty("TO")] public bool TowerRoomBuckets { get; set; }

    // An element, or the id of gear or a pet.
    [JsonProperty("EV")] public string EnemyVulnerability { get; set; } = "";
    // Hundredths of a percent, as are all increases below.
    [JsonProperty("VE")] public int VulnerabiliyEffect { get; set; }

    [JsonProperty("GR")] public List<CoreGameRule> GameRules { get; set; } = [];
    // Starting perks with commas, or the reward paid per second.
    [JsonProperty("GRP")] public string GameRuleParameter { get; set; } = "";

    // By difficulty.
    [JsonProperty("EHPI")] public List<int> EnemyHpIncrease { get; set; } = [];
    [JsonProperty("EID")] public List<int> EnemyDamageIncrease { get; set; } = [];
    // For each room, or each wave when waves never end. 0 also switches the later rates off.
    [JsonProperty("REHPI")] public int RoomEnemyHpIncrease { get; set; }
    [JsonProperty("REDI")] public int RoomEnemyDamageIncrease { get; set; }
    [JsonProperty("RIARN")] public int RoomIncrease2AfterRoomNumber { get; set; }
    [JsonProperty("REHPI2")] public int RoomEnemyHpIncrease2 { get; set; }
    [JsonProperty("REDI2")] public int RoomEnemyDamageIncrease2 { get; set; }
    [JsonProperty("RIARN3")] public int RoomIncrease3AfterRoomNumber { get; set; }
    [JsonProperty("REHPI3")] public int RoomEnemyHpIncrease3 { get; set; }
    [JsonProperty("REDI3")] public int RoomEnemyDamageIncrease3 { get; set; }
    [JsonProperty("RIARN4")] public int RoomIncrease4AfterRoomNumber { get; set; }
    [JsonProperty("REHPI4")] public int RoomEnemyHpIncrease4 { get; set; }
    [JsonProperty("REDI4")] public int RoomEnemyDamageIncrease4 { get; set; }

    [JsonProperty("DC")] public bool DisableContinue { get; set; }
    [JsonProperty("SG"), ValidateReward(allowEmpty: true)] public string ShardGacha { get; set; } = "";
    [JsonProperty("MAXSE")] public int MaxShardEvent { get; set; }
    [JsonProperty("MAXSR")] public int MaxShardRun { get; set; }
    [JsonProperty("TRT")] public string TargetRewardType { get; set; } = "";
    // Chance in each room, in hundredths of a percent.
    [JsonProperty("TRP")] public int TargetRewardPercent { get; set; }
    [JsonProperty("TRP2")] public int TargetRewardPercent2 { get; set; }
    [JsonProperty("COL")] public string Collectable { get; set; } = "";
    // The event score adds up this many heroes' best; 0 is a plain score.
    [JsonProperty("BHN")] public int BestHeroesNumber { get; set; }
    [JsonProperty("BHE")] public ElementalTypes BestHeroesElement { get; set; }
    [JsonProperty("NSP")] public int NumberStartingPerks { get; set; }
    [JsonProperty("MTR")] public string MaxTimeInRun { get; set; } = "";
    [JsonProperty("ER")] public ElementalTypes ElementalTypeRequired { get; set; }
}

/// <summary>Something more about an event. <see cref="Type"/> says what the details mean.</summary>
public sealed class LiveEventDetailData
{
    public string Id { get; set; } = "";
    // Otherwise it counts whatever event is played.
    [JsonProperty("EIO")] public bool EffectiveInEventOnly { get; set; }
    [JsonProperty("T")] public string Type { get; set; } = "";
    [JsonProperty("D1")] public string Detail { get; set; } = "";
    [JsonProperty("D2")] public string Detail2 { get; set; } = "";
    [JsonProperty("D3")] public string Detail3 { get; set; } = "";

    /// <summary>The event that must be played for this row to count; null counts in all.</summary>
    public string? GetEffectiveEvent() => EffectiveInEventOnly ? Id : null;
}

/// <summary>A popup that announces an event. Comes only from the live-ops overlay.</summary>
public sealed class EventPromotionData
{
    public string Id { get; set; } = "";
    [JsonProperty("T")] public string Title { get; set; } = "";
    [JsonProperty("CL")] public string CatchLine { get; set; } = "";
    [JsonProperty("DL")] public string DescriptionLong { get; set; } = "";
    [JsonProperty("S")] public string Start { get; set; } = "";
    [JsonProperty("D")] public string Duration { get; set; } = "";
    [JsonProperty("OAFT")] public bool OpenAutoFirstTime { get; set; }
    // Opens by itself again after this long.
    [JsonProperty("OA")] public string OpenAuto { get; set; } = "";
    // Opens by itself once when the start is nearer than this.
    [JsonProperty("OBS")] public string OpenBeforeStart { get; set; } = "";
    [JsonProperty("PIURL")] public string PopupImageUrl { get; set; } = "";
    [JsonProperty("IM")] public bool AddInboxMessage { get; set; }
    [JsonProperty("IS")] public string InboxMessageSubject { get; set; } = "";
    [JsonProperty("IB")] public string InboxMessageBody { get; set; } = "";
    [JsonProperty("L")] public string Link { get; set; } = "";

    /// <summary>Under which the inbox remembers the promotion's message.</summary>
    public string GetMessageIdFromEventPromotion()
    {
        var start = ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(Start) / 1000;
        var end = start + ModelTimeHelpers.GetDurationInMilliseconds(Duration) / 1000;
        return $"{Id}-_from={start},to={end}";
    }
}
