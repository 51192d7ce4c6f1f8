using Drovane.Model;
using Newtonsoft.Json;

namespace Drovane.Data;

/// <summary>A section of a shop.</summary>
public sealed class ShopCategoryData
{
    [ValidateUnique] public string Id { get; set; } = "";
    // Names the shop; an event shop has the id that its event gives.
    [JsonProperty("S")] public string ShopType { get; set; } = "";
    [JsonProperty("N")] public string Name { get; set; } = "";
    [JsonProperty("MTI")] public string MenuTabId { get; set; } = "";
    [JsonProperty("MTN")] public string MenuTabName { get; set; } = "";
    [JsonProperty("MTIC")] public string MenuTabIcon { get; set; } = "";
    [JsonProperty("NIR")] public int NumberItemsPerRow { get; set; }
    [JsonProperty("NR")] public int NumberRows { get; set; }
    [JsonProperty("P")] public string Prefab { get; set; } = "";
    [JsonProperty("I")] public string MainMenuIcon { get; set; } = "";
    [JsonProperty("BGS")] public string BgColorSolid { get; set; } = "";
    [JsonProperty("BGG")] public string BgColorGradient { get; set; } = "";
    [JsonProperty("WC")] public List<CurrencyType> WalletCurrencies { get; set; } = [];
    [JsonProperty("SAB")] public bool UseSeparateAdButton { get; set; }
    [JsonProperty("VFX")] public string VfxPrefabName { get; set; } = "";
    [JsonProperty("TRK")] public bool Tracked { get; set; }
}

/// <summary>An offer in a shop.</summary>
public sealed class ShopItemData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("TID")] public string TextId { get; set; } = "";

    // Shown only while this holds, and gone for good once the next one does.
    [JsonProperty("AC")] public string AvailableCondition { get; set; } = "";
    [JsonProperty("EC")] public string ExitCondition { get; set; } = "";
    [JsonProperty("SPI")] public string StoreProductId { get; set; } = "";
    [JsonProperty("IC")] public bool IsStoreConsumable { get; set; }
    // The offer under which this one is shown.
    [JsonProperty("PA"), ValidateExists("ShopItems", allowEmpty: true)] public string Parent { get; set; } = "";
    [JsonProperty("CPN")] public string CardPrefabName { get; set; } = "";
    [JsonProperty("CIU")] public string CardImageUrl { get; set; } = "";
    [JsonProperty("BBL")] public string BuyButtonLabel { get; set; } = "";
    [JsonProperty("SC")] public string ShopCategoryId { get; set; } = "";
    [JsonProperty("I")] public string Icon { get; set; } = "";

    // What is bought: box ids or rewards, with semicolons.
    [JsonProperty("B"), ValidateReward(allowEmpty: true)] public string Box { get; set; } = "";
    [JsonProperty("BFT"), ValidateReward(allowEmpty: true)] public string BoxFirstTime { get; set; } = "";
    [JsonProperty("NP")] public int NumberPulls { get; set; }
    [JsonProperty("OV")] public string OpenVfx { get; set; } = "";
    [JsonProperty("BV")] public float BetterValue { get; set; }
    [JsonProperty("EX")] public int ExtraAmount { get; set; }

    [JsonProperty("CT")] public CurrencyType CurrencyType { get; set; }
    [JsonProperty("P")] public decimal Price { get; set; }
    [JsonProperty("SP")] public int StrikedPrice { get; set; }
    [JsonProperty("SSP")] public bool ShowStrikePrice { get; set; }
    // Pays instead of the price when the player has enough of it.
    [JsonProperty("ACT")] public CurrencyType AlternateCurrencyType { get; set; }
    [JsonProperty("ACA")] public int AlternateCurrencyAmount { get; set; }

    // In one opening; 0 is no limit.
    [JsonProperty("MAXP")] public int MaxPurchases { get; set; }
    [JsonProperty("SMAXPR")] public bool ShowEvenIfMaxPurchasesReached { get; set; }
    [JsonProperty("MAXPL")] public int MaxPurchasesLifeTime { get; set; }
    // Minutes after which the sale price holds again.
    [JsonProperty("RST")] public int RecurrentSaleTime { get; set; }
    [JsonProperty("RSTCT")] public CurrencyType RecurrentSaleCurrency { get; set; }
    [JsonProperty("RSP")] public int RecurrentSalePrice { get; set; }
    // "Legacy", "GetAllToGetBonus", "GetLockedSkinAsBonus" or empty.
    [JsonProperty("T")] public string Type { get; set; } = "";
    [JsonProperty("AP"), ValidateExists("Mediation", "Placement", allowEmpty: true)] public string AdPlacement { get; set; } = "";
    [JsonProperty("OWP")] public string OfferWallPlacement { get; set; } = "";
    // "TRUE", or the date until which it holds.
    [JsonProperty("FPDR")] public string FirstPurchaseDoubleReward { get; set; } = "";

    // One date, or several with commas; empty is always.
    [JsonProperty("ST"), ValidateDateTime(allowEmpty: true)] public string StartTime { get; set; } = "";
    [JsonProperty("RA"), ValidateDuration(allowEmpty: true)] public string RepeatAfter { get; set; } = "";
    [JsonProperty("D"), ValidateDuration(allowEmpty: true)] public string AvailableDuration { get; set; } = "";
    [JsonProperty("MMP")] public int MainMenuPriority { get; set; }
    [JsonProperty("SMM")] public bool ShowInMainMenu { get; set; }
    [JsonProperty("OA")] public string OpenAuto { get; set; } = "";

    // Draws after which the sure prize comes.
    [JsonProperty("PC")] public int PityCounter { get; set; }
    [JsonProperty("PPR"), ValidateReward(allowEmpty: true)] public string PityPerPullReward { get; set; } = "";
    [JsonProperty("PPN")] public int PityPerPullNumPulls { get; set; }

    [JsonProperty("BGS")] public string BgColorSolid { get; set; } = "";
    [JsonProperty("BGG")] public string BgColorGradient { get; set; } = "";
    [JsonProperty("NC")] public string NameColor { get; set; } = "";
    [JsonProperty("SF")] public bool ShowFlare { get; set; }
    [JsonProperty("PICB")] public string PictureBg { get; set; } = "";
    [JsonProperty("PIC")] public string Picture { get; set; } = "";
    [JsonProperty("VFX")] public string VfxPrefabName { get; set; } = "";

    [JsonIgnore] public bool HasAvailableDuration => AvailableDuration != "";
    [JsonIgnore] public long AvailableDurationMilliseconds =>
        HasAvailableDuration ? ModelTimeHelpers.GetDurationInMilliseconds(AvailableDuration) : 0;
}

/// <summary>One thing that a reward box can hold. All rows with the same id make up the box.</summary>
public sealed class GachaBoxData
{
    public string Id { get; set; } = "";
    // Event rules raise the chance of a tag.
    [JsonProperty("T")] public string Tag { get; set; } = "";
    // Of a box, only the first row's chest counts.
    [JsonProperty("CR")] public int ChestRarity { get; set; }
    [JsonProperty("CI")] public string ChestIcon { get; set; } = "";
    [JsonProperty("V")] public string Vfx { get; set; } = "";
    // A currency, an item of another table, another box, or "injected" for what the caller puts in.
    [JsonProperty("I"), ValidateGachaBoxItem] public string Item { get; set; } = "";
    [JsonProperty("R")] public int Rarity { get; set; }
    [JsonProperty("MINA")] public int MinAmount { get; set; }
    [JsonProperty("MAXA")] public int MaxAmount { get; set; }
    // Hundredths of a percent, for rows without a weight.
    [JsonProperty("C")] public int Chance { get; set; }
    // One of all rows with a weight is drawn.
    [JsonProperty("W")] public int Weight { get; set; }
    [JsonProperty("O")] public string GachaOddsInfo { get; set; } = "";

    /// <summary>The same row with another item in it. Its odds texts would no longer be true, so they stay behind.</summary>
    public GachaBoxData ReplaceItem(string itemId)
    {
        var copy = (GachaBoxData)MemberwiseClone();
        copy.Item = itemId;
        copy.GachaOddsInfo = "";
        return copy;
    }
}

/// <summary>A card that pays something every day. The shop item of the same id sells it.</summary>
public sealed class DailyCardData
{
    [ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("R")] public string DailyReward { get; set; } = "";
    // 9999 is forever.
    [JsonProperty("D")] public int Days { get; set; }
    [JsonProperty("A")] public bool CanSkipAds { get; set; }
    [JsonProperty("DF")] public bool CanSkipDungeons { get; set; }
    [JsonProperty("B")] public List<string> Boosts { get; set; } = [];

    [JsonProperty("BI")] public string FrameBg { get; set; } = "";
    [JsonProperty("BGS")] public string CardIllustration { get; set; } = "";
    [JsonProperty("BGT")] public string BgColorTop { get; set; } = "";
    [JsonProperty("GB")] public string TopContainerGradient { get; set; } = "";
    [JsonProperty("BTO")] public string BorderTop { get; set; } = "";
    [JsonProperty("BGC")] public string BgColorBottom { get; set; } = "";
    [JsonProperty("GBC")] public string BottomContainerGradient { get; set; } = "";
    [JsonProperty("FL")] public string Flare { get; set; } = "";
    [JsonProperty("GRB")] public string BottomContainerBottomGradient { get; set; } = "";
    [JsonProperty("BB")] public string BorderBottom { get; set; } = "";

    [JsonIgnore] public bool IsInfinite => Days == 9999;
    [JsonIgnore] public bool IsInfiniteAndClaimable => IsInfinite;
    [JsonIgnore] public bool IsDailyFreebie => Id == "DailyFree";
    [JsonIgnore] public bool IsNormalDaily => !IsDailyFreebie && !IsInfinite;
    [JsonIgnore] public bool HasTotalValue => !string.IsNullOrWhiteSpace(DailyReward) && !IsDailyFreebie;
    [JsonIgnore] public bool IsInfiniteAndHasTotalValue => IsInfinite && HasTotalValue;
    [JsonIgnore] public bool CanSkipAdsAndHasTotalValue => CanSkipAds && HasTotalValue;
    [JsonIgnore] public bool IsLegacy => S.GameData.GetShopItem(Id)?.Type == "Legacy";
}

/// <summary>A featured hero, pet or piece of gear, from which the shop offers and boxes around it are made.</summary>
public sealed class BannerData
{
    [JsonProperty("I"), ValidateUnique] public string Id { get; set; } = "";
    [JsonProperty("ST")] public string StartDate { get; set; } = "";
    [JsonProperty("D")] public string Duration { get; set; } = "";
    [JsonProperty("RA"), ValidateDuration(allowEmpty: true)] public string RepeatAfter { get; set; } = "";
    [JsonProperty("T")] public string TextId { get; set; } = "";

    // Gems for one pull; 0 is the usual price of its kind.
    [JsonProperty("PR")] public int Price { get; set; }
    // A name with "Pet", "Summon" or "Equipment" in it says what kind of banner this is.
    [JsonProperty("G"), ValidateExists("GachaBoxes")] public string Gacha { get; set; } = "";
    [JsonProperty("MI"), ValidateBannerMainItem(allowEmpty: true)] public string MainItem { get; set; } = "";
    // Several ids with semicolons, instead of the one above.
    [JsonProperty("MIS"), ValidateBannerMainItem(allowEmpty: true)] public string MainItems { get; set; } = "";
    [JsonProperty("P"), ValidateReward(allowEmpty: true)] public string PityReward { get; set; } = "";
    [JsonProperty("MT")] public string ModifierText { get; set; } = "";
    [JsonProperty("IC")] public string Icon { get; set; } = "";

    [JsonProperty("BGS")] public string BgColorSolid { get; set; } = "";
    [JsonProperty("BGG")] public string BgColorGradient { get; set; } = "";
    [JsonProperty("NC")] public string NameColor { get; set; } = "";
    [JsonProperty("VFX")] public string VfxPrefabName { get; set; } = "";
}
