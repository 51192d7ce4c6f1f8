using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>A hero or a pet the player owns. There is only ever one of each.</summary>
[JsonObject(MemberSerialization.OptIn)]
public abstract class StarredItemModel : IInventoryItem
{
    public const int MaxLevel = 100;
    public const int MaxStars = 10;

    /// <summary>Stars up to this one are bought with shards, all further ones with super shards.</summary>
    public const int MaxStarsNormal = 5;

    [JsonProperty] public string Id { get; set; } = "";

    [JsonProperty, AlwaysWrite] public int Level { get; set; } = 1;

    [JsonProperty] public int Stars { get; set; }

    /// <summary>Shards converted since the last super shard that came of it.</summary>
    [JsonProperty("NCS")] public int NumberConvertedShards { get; set; }

    [JsonProperty] public int Amount => 1;

    public bool IsMaxLevel => Level >= MaxLevel;

    /// <summary>Coins for the next level; no one can pay where the game data names no price.</summary>
    public abstract int UpgradePrice { get; }

    /// <summary>Tea or biscuits for the next level.</summary>
    public abstract int LvlUpCurrencyNeeded { get; }

    public abstract bool HasLvlUpCurrency { get; }

    /// <summary>The next level also asks for this many references or rosettes. Mostly 0.</summary>
    public abstract int UpgradePromotionPrice { get; }

    public abstract int PromotionCurrencyAmount { get; }

    public bool IsPromotion => UpgradePromotionPrice > 0;

    public bool HasPromotionCurrency => PromotionCurrencyAmount >= UpgradePromotionPrice;

    public int RingsAmount => GetOwned(CurrencyType.Ring);

    /// <summary>Some skill is within reach of stars, rings and coins.</summary>
    public bool CanLearnNewSkill => SkillTreeModel.IsFeatureUnlocked() && IsOwned && Tree is { } tree && tree.GetSkills().Any(skill =>
        skill.StarNeeded <= Stars && skill.RingsCost <= RingsAmount && tree.CanLearn(skill.Level, skill.Index)
        && Cashier.CanAfford(CurrencyType.Soft, skill.SoftCost, currencyExchangeAllowed: false));

    internal abstract SkillTreeBase? Tree { get; }

    /// <summary>Null when the game data has dropped it.</summary>
    internal abstract IStarredData? Row { get; }

    protected abstract bool IsOwned { get; }

    public void Add(int amountToAdd, bool canOverflowSoftLimit) { }

    public int Remove(int amountToRemove) => 0;

    protected static int GetOwned(CurrencyType currency) => S.PlayerModel.CurrencyInventory.GetAmount(currency);

    public bool IsMaxStarsLevel => Stars >= MaxStars;

    /// <summary>What the next star is paid in.</summary>
    public CurrencyType UpgradeStarCurrencyType => Stars < MaxStarsNormal ? ShardCurrency : SuperShardCurrency;

    public int UpgradeStarCost => StarLadder.GetPrice(Prices, Stars);

    public bool CanUpgradeStars => !IsMaxStarsLevel && GetOwned(UpgradeStarCurrencyType) >= UpgradeStarCost;

    private List<int> Prices => Row?.UpgradeShards ?? [];

    private CurrencyType ShardCurrency => Row?.CurrencyType ?? CurrencyType.None;

    private CurrencyType SuperShardCurrency => Row?.SuperCurrencyType ?? CurrencyType.None;

    /// <summary>No more shards are needed: those held reach the last star that they buy.</summary>
    public bool CanUpgradeToMaxStarsWithCurrentShards =>
        Stars >= MaxStarsNormal || StarLadder.CanReach(Prices, Stars, MaxStarsNormal, GetOwned(ShardCurrency));

    public bool CanUpgradeToMaxStarsWithCurrentSuperShards =>
        IsMaxStarsLevel || StarLadder.CanReach(Prices, Stars, MaxStars, GetOwned(SuperShardCurrency));

    /// <summary>-1 when shards buy no more stars; 0 or less when those held reach the last.</summary>
    public int GetShardsNeededToNextStarUpUsingAllOwnedShards() =>
        Stars >= MaxStarsNormal ? -1 : StarLadder.GetMissing(Prices, Stars, MaxStarsNormal, GetOwned(ShardCurrency));

    public int GetShardsNeededToNextSuperStarUpUsingAllOwnedSuperShards() =>
        IsMaxStarsLevel ? -1 : StarLadder.GetMissing(Prices, Stars, MaxStars, GetOwned(SuperShardCurrency));
}
