using Drovane.Model.Currencies;
using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>What the player has done and won in one live event.</summary>
public sealed partial class LiveEventModel : IInventoryItem
{
    private const int AttemptsWithoutLimit = 3;

    public string Id { get; set; } = "";

    public int Amount => 1;

    /// <summary>Null for events that can be played without limit.</summary>
    [JsonProperty("A")] public CurrencyModel? AttemptsLeftCurrencyModel { get; set; }

    public int AttemptsLeftNumber => AttemptsLeftCurrencyModel?.Amount ?? AttemptsWithoutLimit;

    public int RechargesLeft { get; set; }

    /// <summary>Start of the occurrence this progress belongs to.</summary>
    public long StartTime { get; set; }

    public int Difficulty { get; set; }

    /// <summary>Nothing is left to collect, so the event may go once it is over.</summary>
    public bool AllRewardsCollected { get; set; }

    [JsonProperty("S")] public long Score { get; set; }

    [JsonProperty("GMS")] public long GuildMilestoneScore { get; set; }

    [JsonProperty("D")] public LiveEventModelDetails? LiveEventModelDetails { get; set; }

    public int ShardsCollected { get; set; }

    public int ShardsCollectedRun { get; set; }

    /// <summary>Amounts won of rewards that are capped for the event.</summary>
    [JsonProperty("RCE")] public Dictionary<string, int> RewardsCollectedEvent { get; } = [];

    /// <summary>Amounts won of rewards that are capped for a run.</summary>
    [JsonProperty("RCR")] public Dictionary<string, int> RewardsCollectedRun { get; } = [];

    public int EquipmentEasyNormalCollected { get; set; }

    public int EquipmentHardNightmareCollected { get; set; }

    [JsonProperty("BCS")] public Dictionary<string, long>? BestCharactersScore { get; set; }

    [JsonProperty("CU")] public List<string>? CharactersUsed { get; set; }

    [JsonProperty("CUS")] public Dictionary<string, string?>? CharactersUsedSkin { get; set; }

    /// <summary>Heroes of guild members borrowed in this event.</summary>
    [JsonProperty("BU")] public int BorrowsUsed { get; set; }

    [JsonProperty("TITAN")] public Dictionary<string, long>? TitanCharactersScore { get; set; }

    [JsonProperty("TITANS")] public Dictionary<string, string?>? TitanCharactersScoreSkin { get; set; }

    [JsonProperty("PA")] public LiveEventModelPlayerAppreciation? PlayerAppreciation { get; set; }

    [JsonProperty("CLO")] public int CollectedLoot { get; set; }

    [JsonProperty("TR")] public LiveEventTargetRewardModel LiveEventTargetRewardModel { get; set; } = new();

    [JsonProperty("TES")] public Dictionary<string, int> TitanEventScores { get; set; } = [];

    public void Add(int amountToAdd, bool canOverflowSoftLimit) { }

    public int Remove(int amountToRemove) => 0;
}
