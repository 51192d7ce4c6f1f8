namespace Drovane.Model.Progression;

public abstract partial class StarredItemModel
{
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
