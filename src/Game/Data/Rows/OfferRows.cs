/*
 * Describes offers that come and go by date: calendar days, gift paths, vaults, piggy banks and
 * one-plus-one deals. Two interfaces let code handle the schedule without knowing the kind of row:
 * IRepeatedData gives the start and the repeat, and ITimedOfferData adds an id, a duration and a
 * condition. The interfaces only read, while the classes have setters so that Newtonsoft.Json can
 * fill them. Dates and durations stay text here and must be parsed before use. The Validate
 * attributes state what a table cell must satisfy, but the setters themselves check nothing.
 */
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>Begins on a date, and perhaps again and again.</summary>
public interface IRepeatedData
{
    /// <summary>
    /// Handed over as the text in the table, so comparing two starts needs parsing first.
    /// </summary>
    string StartDate { get; }

    /// <summary>From one start to the next. Empty: it comes once.</summary>
    string RepeatAfter { get; }
}

/// <summary>An offer that comes for a time, to those for whom its condition holds then.</summary>
public interface ITimedOfferData : IRepeatedData
{
    string Id { get; }

    /// <summary>
    /// Counted within one appearance, while RepeatAfter runs from start to start. With a duration
    /// of 2 days and a repeat after 7, the offer is open for 2 days and away for 5.
    /// </summary>
    string Duration { get; }

    string Condition { get; }
}

/// <summary>A day of a calendar with two offers.</summary>
public sealed class CalendarOffersData : IRepeatedData
{
    [JsonProperty("I")] public string Id { get; set; } = "";
    [JsonProperty("S")] public string StartDate { get; set; } = "";
    [JsonProperty("RA"), ValidateDuration(allowEmpty: true)] public string RepeatAfter { get; set; } = "";
    /// <summary>
    /// This row has a day number where ITimedOfferData asks for a duration and a condition, so it
    /// implements only IRepeatedData and code for timed offers cannot take it.
    /// </summary>
    [JsonProperty("D")] public int Day { get; set; }

    /// <summary>
    /// A list, so one offer can hold several rewards; the attribute lets it stay empty.
    /// </summary>
    [JsonProperty("R1"), ValidateReward(allowEmpty: true)] public List<string> Rewards1 { get; set; } = [];
    [JsonProperty("A1")] public int Available1 { get; set; }
    // Gems; 0 is free.
    [JsonProperty("RP1")] public int RewardHardPrice1 { get; set; }
    /// <summary>
    /// May stay empty, unlike RewardIap2: the first offer can be free, cost gems or be an in-app
    /// purchase.
    /// </summary>
    [JsonProperty("RIAP1")] public string RewardIap1 { get; set; } = "";
    [JsonProperty("RIAPP1")] public decimal RewardIapPrice1 { get; set; }

    [JsonProperty("R2"), ValidateReward(allowEmpty: true)] public List<string> Rewards2 { get; set; } = [];
    [JsonProperty("A2")] public int Available2 { get; set; }
    [JsonProperty("RP2")] public int RewardHardPrice2 { get; set; }
    /// <summary>
    /// The second offer must name an in-app purchase, and the next property asks for its price too.
    /// Leaving these out is allowed for the first offer only.
    /// </summary>
    [JsonProperty("RIAP2"), ValidateNotEmpty] public string RewardIap2 { get; set; } = "";
    [JsonProperty("RIAPP2"), ValidateNotEmpty] public decimal RewardIapPrice2 { get; set; }

    // Pieces with semicolons: the third is a picture, the fourth an icon.
    [JsonProperty("L")] public string Look { get; set; } = "";
    // Two colours with a semicolon.
    [JsonProperty("LI")] public string LookItems { get; set; } = "";
    [JsonProperty("BV1")] public string BetterValue1 { get; set; } = "";
    [JsonProperty("BV2")] public string BetterValue2 { get; set; } = "";
}

/// <summary>A step on a path of gifts.</summary>
public sealed class GiftPathData : ITimedOfferData
{
    /// <summary>
    /// Not marked unique, since each step of a path is a row. Index tells the steps apart.
    /// </summary>
    [JsonProperty("I")] public string Id { get; set; } = "";
    [JsonProperty("X")] public int Index { get; set; }
    [JsonProperty("S")] public string StartDate { get; set; } = "";
    [JsonProperty("RA"), ValidateDuration(allowEmpty: true)] public string RepeatAfter { get; set; } = "";
    [JsonProperty("D")] public string Duration { get; set; } = "";
    // Opens by itself again after this long.
    [JsonProperty("OA")] public string OpenAuto { get; set; } = "";
    /// <summary>
    /// A step may have no reward, while the offer in VaultData must have one.
    /// </summary>
    [JsonProperty("R"), ValidateReward(allowEmpty: true)] public string Reward { get; set; } = "";
    [JsonProperty("PH")] public int PriceHard { get; set; }
    [JsonProperty("A")] public bool WatchAd { get; set; }
    [JsonProperty("IAP")] public string Iap { get; set; } = "";
    [JsonProperty("IAPP")] public decimal IapPrice { get; set; }
    [JsonProperty("BV")] public string BetterValue { get; set; } = "";
    [JsonProperty("CND")] public string Condition { get; set; } = "";
    [JsonProperty("BG")] public string Background { get; set; } = "";
    [JsonProperty("FC")] public string FrameColor { get; set; } = "";
    [JsonProperty("PBC")] public string ProgressBarColor { get; set; } = "";

    [JsonIgnore] public bool IsIap => Iap != "";
    [JsonIgnore] public bool IsHardPrice => PriceHard != 0;
    [JsonIgnore] public bool IsAd => WatchAd;
    /// <summary>
    /// Holds only if the step has no purchase id, no hard price and no ad. With Iap empty and
    /// WatchAd false, a PriceHard of 0 gives true and 20 gives false. IapPrice is not looked at, so
    /// it cannot make a step paid by itself.
    /// </summary>
    [JsonIgnore] public bool IsFree => !IsIap && !IsHardPrice && !IsAd;
}

/// <summary>An offer in a vault.</summary>
public sealed class VaultData : ITimedOfferData
{
    [JsonProperty("I")] public string Id { get; set; } = "";
    [JsonProperty("X")] public int Index { get; set; }
    [JsonProperty("S")] public string StartDate { get; set; } = "";
    [JsonProperty("RA"), ValidateDuration(allowEmpty: true)] public string RepeatAfter { get; set; } = "";
    [JsonProperty("D")] public string Duration { get; set; } = "";
    /// <summary>
    /// This is the property that is checked as a reward. It sits under "O", because "R" is the key
    /// of MainReward.
    /// </summary>
    [JsonProperty("O"), ValidateReward] public string Offer { get; set; } = "";
    [JsonProperty("PH")] public int PriceHard { get; set; }
    [JsonProperty("A")] public bool WatchAd { get; set; }
    [JsonProperty("IAP")] public string Iap { get; set; } = "";
    [JsonProperty("IAPP")] public decimal IapPrice { get; set; }
    [JsonProperty("R")] public string MainReward { get; set; } = "";
    /// <summary>
    /// Text rather than a number, so it cannot be used in sums without parsing.
    /// </summary>
    [JsonProperty("RQ")] public string MainRewardQuantity { get; set; } = "";
    /// <summary>
    /// A number here and in PiggyBankData, but text in gift paths, calendars and one-plus-one
    /// offers, so the values cannot be passed between them without conversion.
    /// </summary>
    [JsonProperty("BV")] public float BetterValue { get; set; }
    [JsonProperty("CND")] public string Condition { get; set; } = "";

    [JsonIgnore] public bool IsIap => Iap != "";
    [JsonIgnore] public bool IsHardPrice => PriceHard != 0;
    [JsonIgnore] public bool IsAd => WatchAd;
    /// <summary>
    /// Worked out from Iap, PriceHard and WatchAd at each read, so it follows later changes to
    /// them. A new way to pay must be added here as well, or offers that use it would count as
    /// free.
    /// </summary>
    [JsonIgnore] public bool IsFree => !IsIap && !IsHardPrice && !IsAd;
}

/// <summary>A size of piggy bank, filled by playing.</summary>
public sealed class PiggyBankData : ITimedOfferData
{
    [JsonProperty("I")] public string Id { get; set; } = "";
    [JsonProperty("L")] public int Level { get; set; }
    [JsonProperty("S")] public string StartDate { get; set; } = "";
    [JsonProperty("RA"), ValidateDuration(allowEmpty: true)] public string RepeatAfter { get; set; } = "";
    [JsonProperty("D")] public string Duration { get; set; } = "";
    /// <summary>
    /// A decimal, so fractions are kept, unlike RandomEncounterData.Probability, which counts whole
    /// hundredths of a percent.
    /// </summary>
    [JsonProperty("P")] public decimal Probability { get; set; }
    [JsonProperty("RI")] public string RewardId { get; set; } = "";
    [JsonProperty("RIC")] public string RewardIcon { get; set; } = "";
    [JsonProperty("R")] public int Rarity { get; set; }
    [JsonProperty("MN")] public int Min { get; set; }
    [JsonProperty("MX")] public int Max { get; set; }
    // Coins that fill it.
    [JsonProperty("F")] public int Full { get; set; }
    /// <summary>
    /// The keys are "IA" and "IP" here, not "IAP" and "IAPP" as in the other offers with these two
    /// properties. A piggy bank has no hard price or ad, and so no flags for the kind of price.
    /// </summary>
    [JsonProperty("IA")] public string Iap { get; set; } = "";
    [JsonProperty("IP")] public decimal IapPrice { get; set; }
    [JsonProperty("N")] public string TierName { get; set; } = "";
    [JsonProperty("B")] public decimal BonusAmount { get; set; }
    // 0: no limit.
    [JsonProperty("MR")] public int MaxPerRun { get; set; }
    [JsonProperty("AO")] public string AutoOpen { get; set; } = "";
    [JsonProperty("BV")] public float BetterValue { get; set; }
    [JsonProperty("CND")] public string Condition { get; set; } = "";
}

/// <summary>Buy one, get one free.</summary>
public sealed class OnePlusOneOfferData : ITimedOfferData
{
    [JsonProperty("I")] public string Id { get; set; } = "";
    /// <summary>
    /// Start and duration are both checked and may not be empty; only the repeat and OpenAuto can
    /// be left out.
    /// </summary>
    [JsonProperty("S"), ValidateDateTime] public string StartDate { get; set; } = "";
    [JsonProperty("RA"), ValidateDuration(allowEmpty: true)] public string RepeatAfter { get; set; } = "";
    [JsonProperty("D"), ValidateDuration] public string Duration { get; set; } = "";
    [JsonProperty("OA"), ValidateDuration(allowEmpty: true)] public string OpenAuto { get; set; } = "";
    /// <summary>
    /// The bought half and the free half are separate rewards, and both must be filled in. They
    /// need not be the same.
    /// </summary>
    [JsonProperty("PR"), ValidateReward] public string PaidRewards { get; set; } = "";
    [JsonProperty("FR"), ValidateReward] public string FreeRewards { get; set; } = "";
    [JsonProperty("IAP")] public string Iap { get; set; } = "";
    /// <summary>
    /// A decimal holds a price such as 4.99 exactly, which a float cannot.
    /// </summary>
    [JsonProperty("IAPP")] public decimal IapPrice { get; set; }
    [JsonProperty("MP")] public int MaxPurchases { get; set; }
    [JsonProperty("BV")] public string BetterValue { get; set; } = "";
    [JsonProperty("CND")] public string Condition { get; set; } = "";
    [JsonProperty("BG")] public string Background { get; set; } = "";
}
