/*
 * Models the table rows for mini-game events and for the digging, bingo and board games as plain
 * objects that Newtonsoft.Json can fill. An event row carries its schedule, its look and the
 * string ids for tasks, milestones, shop and rewards. Task, milestone, shop, bingo and board rows
 * have ids without a uniqueness mark, so several rows can share one. The short JsonProperty names
 * are the keys in the data: a property can be renamed alone, but its key must change together with
 * the tables. A missing key leaves the initial value, such as empty text, an empty list or 0.
 */
using Drovane.Model;
using Drovane.Model.MiniGames;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A time in which a mini-game is open.</summary>
public sealed class MiniGameEventData
{
    [JsonProperty("I"), ValidateUnique] public int Id { get; set; }
    [JsonProperty("ST")] public string StartDate { get; set; } = "";
    [JsonProperty("D")] public string Duration { get; set; } = "";
    [JsonProperty("T")] public string TextId { get; set; } = "";
    [JsonProperty("S")] public string Sprite { get; set; } = "";
    [JsonProperty("C")] public CurrencyType Currency { get; set; }
    /// <summary>
    /// The named kinds start at 1, so a row without this key holds 0, which is none of them.
    /// </summary>
    [JsonProperty("M")] public MiniGameType MiniGame { get; set; }
    [JsonProperty("GG")] public bool GamifiedGacha { get; set; }

    [JsonProperty("TT")] public List<MiniGameEventTaskTypes> TaskTypes { get; set; } = [];
    [JsonProperty("TI")] public string TaskId { get; set; } = "";
    [JsonProperty("MI")] public string MilestonesId { get; set; } = "";
    [JsonProperty("SI")] public string ShopId { get; set; } = "";
    [JsonProperty("MRI")] public string MiniGameRewardsId { get; set; } = "";
    [JsonProperty("BA")] public string BoardGameAsset { get; set; } = "";

    [JsonProperty("B")] public string Bg { get; set; } = "";
    [JsonProperty("BC")] public string BgColor { get; set; } = "";
    [JsonProperty("DE")] public string Decor { get; set; } = "";
    [JsonProperty("MC1")] public string MilestoneColor1 { get; set; } = "";
    [JsonProperty("MC2")] public string MilestoneColor2 { get; set; } = "";
    // Both 0: no piggy joins the runs.
    [JsonProperty("PC")] public int PiggyChance { get; set; }
    [JsonProperty("PCR")] public int PiggyRoomInterval { get; set; }
}

/// <summary>The goals of a task, or what they pay, stage by stage.</summary>
public sealed class MiniGameEventTaskData
{
    [JsonProperty("I")] public string Id { get; set; } = "";
    [JsonProperty("T")] public MiniGameEventTaskTypes Type { get; set; }
    /// <summary>
    /// Decides how Data is read: goals for Target, pay for Reward. The two therefore stand in
    /// separate rows. A missing key leaves 0, which is neither.
    /// </summary>
    [JsonProperty("DT")] public DataTypes DataType { get; set; }
    /// <summary>
    /// One entry for each stage, in order: in a Target row, [10, 25] sets 10 for the first stage
    /// and 25 for the second.
    /// </summary>
    [JsonProperty("D")] public List<int> Data { get; set; } = [];
}

/// <summary>A reward for progress in a mini-game event.</summary>
public sealed class MiniGameEventMilestoneRewardData
{
    [JsonProperty("I")] public string Id { get; set; } = "";
    [JsonProperty("T")] public int Target { get; set; }
    [JsonProperty("R"), ValidateReward] public string Reward { get; set; } = "";
}

/// <summary>An offer in the shop of a mini-game event.</summary>
public sealed class MiniGameEventShopItemData
{
    /// <summary>
    /// Read under its own name, because the key "I" belongs to Index here. Newtonsoft.Json refuses
    /// a type in which two properties claim the same key.
    /// </summary>
    public string Id { get; set; } = "";
    [JsonProperty("I")] public int Index { get; set; }
    [JsonProperty("R"), ValidateReward] public List<string> Offer { get; set; } = [];
    [JsonProperty("B")] public int MaxBuy { get; set; }
    [JsonProperty("PH")] public int PriceHard { get; set; }
    [JsonProperty("A")] public bool WatchAd { get; set; }
    [JsonProperty("IAP")] public string Iap { get; set; } = "";
    [JsonProperty("IAPP")] public decimal IapPrice { get; set; }
    [JsonProperty("BV")] public float BetterValue { get; set; }

    /// <summary>
    /// Joined anew at each read: ["a", "b"] gives "a;b", and an empty list gives empty text.
    /// </summary>
    [JsonIgnore] public string OfferAsString => string.Join(';', Offer);
    [JsonIgnore] public bool IsIap => Iap != "";
    [JsonIgnore] public bool IsHardPrice => PriceHard != 0;
    [JsonIgnore] public bool IsAd => WatchAd;
    /// <summary>
    /// Free is what remains when no price is set. IapPrice plays no part, so a row with a price but
    /// an empty Iap still counts as free. The other flags can hold together: an Iap and a PriceHard
    /// of 50 make both IsIap and IsHardPrice true.
    /// </summary>
    [JsonIgnore] public bool IsFree => !IsIap && !IsHardPrice && !IsAd;
}

/// <summary>A floor of the digging game.</summary>
public sealed class DigMiniGameLevelData
{
    [JsonProperty("FL")] public int Floor { get; set; }
    [JsonProperty("X")] public int GridX { get; set; }
    [JsonProperty("Y")] public int GridY { get; set; }
    /// <summary>
    /// The keys for the smallest and largest vein are "VS" and "VB", which the property names do
    /// not suggest.
    /// </summary>
    [JsonProperty("VS")] public int VeinMin { get; set; }
    [JsonProperty("VB")] public int VeinMax { get; set; }
    [JsonProperty("VT")] public int VeinStrength { get; set; }

    /// <summary>
    /// Counts the cells from the two sides, so a 6 by 5 grid gives 30. It is 0 as long as either
    /// side is unset.
    /// </summary>
    [JsonIgnore] public int BoardSize => GridX * GridY;
}

/// <summary>Something to dig up.</summary>
public sealed class DiggingMiniGameRewardData
{
    [JsonProperty("ID"), ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("T")] public string Type { get; set; } = "";
    [JsonProperty("RW")] public string Reward { get; set; } = "";
    [JsonProperty("WG")] public int Weight { get; set; }
}

/// <summary>A prize of the bingo game.</summary>
public sealed class BingoRewardConfigData
{
    [JsonProperty("RID")] public string RewardsId { get; set; } = "";
    // 0 is a main prize.
    [JsonProperty("IX")] public int Index { get; set; }
    [JsonProperty("WG")] public int Weight { get; set; }
    [JsonProperty("RW")] public string Reward { get; set; } = "";
}

/// <summary>What a square of the board game pays.</summary>
public sealed class BoardGameRewardData
{
    [JsonProperty("RID")] public string RewardsId { get; set; } = "";
    /// <summary>
    /// The key "ID" names the square here; the id of the reward list is under "RID".
    /// </summary>
    [JsonProperty("ID")] public int SquareId { get; set; }
    /// <summary>
    /// For the first visit. The second takes RewardItemCollected, and the third and later ones
    /// RewardItemCollected2.
    /// </summary>
    [JsonProperty("R")] public string RewardItem { get; set; } = "";
    // From the second visit on, and from the third.
    [JsonProperty("RC")] public string RewardItemCollected { get; set; } = "";
    [JsonProperty("RC2")] public string RewardItemCollected2 { get; set; } = "";
}
