/*
 * Holds the seasons of a pass and the steps of their reward tracks as plain rows, filled from
 * sheets by SheetParser or from JSON by Json.NET. Each property goes by two names: the C# name
 * must equal the column header in the sheet, while the short JsonProperty key stands in the JSON.
 * Reward rows refer to their season by its number. Empty cells are not written, so the defaults
 * set here are what such a property keeps.
 */
using Drovane.Model;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A season of the pass.</summary>
public sealed class SeasonalPassData
{
    [JsonProperty("S"), ValidateUnique] public int Season { get; set; }
    [JsonProperty("ST"), ValidateDateTime] public string StartTime { get; set; } = "";
    [JsonProperty("D"), ValidateDuration] public string Duration { get; set; } = "";
    [JsonProperty("DNB"), ValidateDuration] public string SeasonTasksDurationBeforeNextBatch { get; set; } = "";
    [JsonProperty("SU")] public int SeasonTasksToUnlock { get; set; }

    /// <summary>
    /// Sheet cells are read with the invariant culture, so the decimal sign is a point: 9.99 gives
    /// 9.99, but 9,99 gives 999, because the comma passes for a group separator.
    /// </summary>
    [JsonProperty("P")] public decimal Price { get; set; }
    [JsonProperty("SP")] public decimal SuperPrice { get; set; }
    [JsonProperty("SPD")] public decimal SuperPriceDiscounted { get; set; }
    [JsonProperty("BV")] public float BetterValue { get; set; }
    [JsonProperty("BVS")] public float BetterValueSuper { get; set; }
    [JsonProperty("SPI")] public string StoreProductId { get; set; } = "";
    [JsonProperty("SSPI")] public string StoreSuperProductId { get; set; } = "";
    [JsonProperty("SSDPI")] public string StoreSuperDiscountedProductId { get; set; } = "";
    [JsonProperty("PPB")] public int PaidPointsBonus { get; set; }
    [JsonProperty("SPB")] public int SuperPointsBonus { get; set; }
    /// <summary>
    /// A sheet cell must read true or false, in any case; 1 or yes stops the parse with an error.
    /// </summary>
    [JsonProperty("ET")] public bool ExclusiveTag { get; set; }
    [JsonProperty("ETS")] public bool ExclusiveTagSuper { get; set; }

    // Stamps past the last step for each bonus; 0 for none.
    [JsonProperty("BRS")] public int BonusRewardStep { get; set; }
    /// <summary>
    /// Sheets give the member by name, in any case; an empty cell leaves the value 0.
    /// </summary>
    [JsonProperty("BRCT")] public CurrencyType BonusRewardCurrency { get; set; }
    [JsonProperty("BRSCT")] public CurrencyType BonusRewardSuperCurrency { get; set; }
    [JsonProperty("BRA")] public int BonusRewardAmount { get; set; }
    // 0: no limit.
    [JsonProperty("BRM")] public int BonusRewardMax { get; set; }
    [JsonProperty("BB")] public List<string> BoughtBoosts { get; set; } = [];
    [JsonProperty("BSB")] public List<string> BoughtSuperBoosts { get; set; } = [];

    [JsonProperty("DT"), ValidateExists("Achievements")] public List<string> DailyTasks { get; set; } = [];
    [JsonProperty("S1"), ValidateExists("Achievements"), ValidateUniqueStringList("SeasonTask")]
    public List<string> SeasonTasks1 { get; set; } = [];
    [JsonProperty("S2"), ValidateExists("Achievements"), ValidateUniqueStringList("SeasonTask")]
    public List<string> SeasonTasks2 { get; set; } = [];
    [JsonProperty("S3"), ValidateExists("Achievements"), ValidateUniqueStringList("SeasonTask")]
    public List<string> SeasonTasks3 { get; set; } = [];
    [JsonProperty("S4"), ValidateExists("Achievements"), ValidateUniqueStringList("SeasonTask")]
    public List<string> SeasonTasks4 { get; set; } = [];
    // When filled, tasks open one by one in this order and the four pools are not used.
    [JsonProperty("STL"), ValidateExists("Achievements", allowEmpty: true)] public List<string> SeasonTasksList { get; set; } = [];
}

/// <summary>A step on the reward tracks of a season.</summary>
public sealed class SeasonalPassRewardsData
{
    /// <summary>
    /// Not marked unique, unlike the number in SeasonalPassData, because each step of a season is a
    /// row of its own.
    /// </summary>
    [JsonProperty("S")] public int Season { get; set; }
    [JsonProperty("T")] public int Tokens { get; set; }
    /// <summary>
    /// Each of the five rewards may stay empty, so a step need not pay on every track.
    /// </summary>
    [JsonProperty("F"), ValidateReward(allowEmpty: true)] public string FreeReward { get; set; } = "";
    [JsonProperty("P"), ValidateReward(allowEmpty: true)] public string PaidReward { get; set; } = "";
    [JsonProperty("P2"), ValidateReward(allowEmpty: true)] public string PaidReward2 { get; set; } = "";
    [JsonProperty("SP"), ValidateReward(allowEmpty: true)] public string PaidRewardSuper { get; set; } = "";
    [JsonProperty("SP2"), ValidateReward(allowEmpty: true)] public string PaidRewardSuper2 { get; set; } = "";
}
