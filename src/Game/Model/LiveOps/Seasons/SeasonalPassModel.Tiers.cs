/*
 * Works out from the token count which tiers are reached, which rewards wait and what the bonus
 * beyond the last tier is worth. Added tokens arrive through CurrencyAdded, which renews the bonus
 * and the completion counter. Collected rewards are kept in one list per track, by the token
 * threshold of their tier, and the waiting ones are computed afresh from those lists. The paid
 * flags decide which tracks count.
 */
using System.Globalization;
using Drovane.Data;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

// Tokens reach one tier after the other. Each has a reward for everybody, and some for those who paid.
public sealed partial class SeasonalPassModel : IRewardListener, IBlackboardStatistics
{
    public const string BlackboardSeasonalPassCompleted = "SeasonalPassCompleted";

    private static readonly SeasonalPassTrackType[] Tracks = Enum.GetValues<SeasonalPassTrackType>();

    [JsonIgnore]
    public CurrencyModel TokensInventoryItem => S.PlayerModel.CurrencyInventory.GetOrCreate(nameof(CurrencyType.SeasonalPassToken));

    [JsonIgnore] public int Tokens => TokensInventoryItem.Amount;

    [JsonIgnore]
    public CurrencyType BonusRewardCurrency => SeasonalPassData is not { } row ? CurrencyType.KeyWood
        : PaidSuper ? row.BonusRewardSuperCurrency
        : row.BonusRewardCurrency;

    /// <summary>
    /// In the order of the table. GetNextTokenGoal and GetUltimateRewardTokens need the rows of a
    /// season sorted by rising tokens.
    /// </summary>
    private IEnumerable<SeasonalPassRewardsData> Tiers => S.GameData.SeasonalPassRewards.Where(row => row.Season == Season);

    void IRewardListener.CurrencyAdded(CurrencyType currencyType)
    {
        if (currencyType != CurrencyType.SeasonalPassToken)
            return;

        UpdateBonusReward();
        UpdateBlackboardStats();
    }

    /// <summary>
    /// The threshold stands for the tier, so two tiers of one season must not share it.
    /// </summary>
    public bool HasCollectedPassReward(int tokens, SeasonalPassTrackType track) => GetCollected(track)?.Contains(tokens) == true;

    /// <summary>The first hero chosen in a season binds the later choices.</summary>
    public bool MayChoose(CurrencyType currency) => ChosenHeroCurrencyType == CurrencyType.None || ChosenHeroCurrencyType == currency;

    /// <summary>
    /// Records and grants nothing. It doesn't look for an earlier entry, so ask
    /// HasCollectedPassReward first.
    /// </summary>
    public void RewardCollected(int tokens, SeasonalPassTrackType track) => GetCollected(track)?.Add(tokens);

    public bool HasCollectedAllPassRewards() => GetWaitingRewards().All(string.IsNullOrWhiteSpace);

    public int GetPassRewardsNumberToCollect() => GetWaitingRewards().Count();

    /// <summary>Tokens of the last tier reached, and of the next one.</summary>
    public (int Last, int Next) GetNextTokenGoal()
    {
        // Without a season the goal is out of reach, so nothing looks completed.
        if (SeasonalPassData is null)
            return (0, 9999);

        var (last, tokens) = (0, Tokens);
        foreach (var tier in Tiers)
        {
            // With tiers at 10 and 30, 12 tokens give (10, 30). Exactly 30 counts as reached.
            if (tier.Tokens > tokens)
                return (last, tier.Tokens);
            last = tier.Tokens;
        }

        // Past the last tier both are equal, which makes GetTokensNeededForNextGoal 0.
        return (last, last);
    }

    /// <summary>
    /// The whole span between the two tiers, whatever is held already: 20 for tiers at 10 and 30.
    /// </summary>
    public int GetTokensNeededForNextGoal() => GetNextTokenGoal() is var (last, next) ? next - last : 0;

    public int GetUltimateRewardTokens() => Tiers.LastOrDefault()?.Tokens ?? 0;

    /// <summary>
    /// Also true for a season without tiers, where the goal is 0.
    /// </summary>
    public bool HasCompletedAllTiers() => Tokens >= GetUltimateRewardTokens();

    /// <summary>In gems. Each skip of a season has its own price.</summary>
    public int GetSkipTierPrice()
    {
        var prices = S.GameData.GetConfig("BattlePass.AdvanceTier.Price", "100").Split(';');
        // With "100;200;300" the first skip costs 100, and the third and all later ones 300. A
        // part that is no number throws.
        return int.Parse(prices[Math.Min(NumberTimesSkipped, prices.Length - 1)], NumberStyles.Integer, CultureInfo.InvariantCulture);
    }

    public SeasonalPassPaidState GetSeasonalPassPaidState() =>
        PaidSuper ? SeasonalPassPaidState.PaidSuper : Paid ? SeasonalPassPaidState.PaidNormal : SeasonalPassPaidState.NotPaid;

    /// <summary>The last reward of both paid lines, which the screens show large.</summary>
    public static (RewardItemModel? Paid, RewardItemModel? Super) GetMainRewards(int season)
    {
        var tiers = S.GameData.SeasonalPassRewards.FindAll(row => row.Season == season);
        return (Read(tiers.FindLast(row => row.PaidReward != "")?.PaidReward),
            Read(tiers.FindLast(row => row.PaidRewardSuper != "")?.PaidRewardSuper));

        static RewardItemModel? Read(string? reward) => reward is null ? null : new RewardItemModel(reward);
    }

    public void UpdateBlackboardStats()
    {
        // Without tiers the goal is 0, and any player would count as having completed the season.
        if (GetUltimateRewardTokens() is > 0 and var last)
            S.PlayerModel.BlackboardModel.SetCounterMax(BlackboardSeasonalPassCompleted, Tokens >= last ? 1 : 0);
    }

    /// <summary>Tokens beyond the last tier are worth something too.</summary>
    public void UpdateBonusReward()
    {
        if (SeasonalPassData is not { } row)
            return;

        // Only full steps count: with the last tier at 1000 and a step of 50, 1130 tokens make 2.
        // Below the last tier the result is 0 or negative, and the clamp turns it into 0.
        var steps = row.BonusRewardStep == 0 ? 0 : (Tokens - GetUltimateRewardTokens()) / row.BonusRewardStep;
        var most = row.BonusRewardMax > 0 ? row.BonusRewardMax : int.MaxValue;
        // The cap holds for the whole season, so it's applied before what was paid is taken off. 2
        // steps of 10 with 10 paid leave 10. The long keeps the product from overflowing.
        BonusRewardAmount = Math.Max(0, (int)Math.Clamp((long)steps * row.BonusRewardAmount, 0, most) - BonusRewardPaid);
        UpdateBonusRewardCollectability();
    }

    /// <summary>A season that sells nothing has everything for everybody.</summary>
    public void UpdateBonusRewardCollectability() => BonusRewardCanCollect |=
        HasCompletedAllTiers() && (Paid || SeasonalPassData is { Price: 0 }) && BonusRewardAmount > 0;

    /// <summary>
    /// Drops an amount that isn't open to collect. One that is stays as it was.
    /// </summary>
    public void InitBonusReward()
    {
        if (SeasonalPassData is not null && !BonusRewardCanCollect)
            BonusRewardAmount = 0;
    }

    internal static string GetReward(SeasonalPassRewardsData tier, SeasonalPassTrackType track, int rewardIndex = 0) => track switch
    {
        SeasonalPassTrackType.Free => tier.FreeReward,
        SeasonalPassTrackType.Paid => rewardIndex == 1 ? tier.PaidReward2 : tier.PaidReward,
        _ => rewardIndex == 1 ? tier.PaidRewardSuper2 : tier.PaidRewardSuper,
    };

    internal List<string> GetCollectedBoosts() =>
    [
        .. from tier in Tiers
           from track in Tracks
           let reward = GetReward(tier, track)
           where reward.StartsWith("Boost", StringComparison.Ordinal) && HasCollectedPassReward(tier.Tokens, track)
           select reward,
    ];

    /// <summary>
    /// Hands out the saved list itself, so that RewardCollected changes what is stored. Null makes
    /// a track read as never collected.
    /// </summary>
    private List<int>? GetCollected(SeasonalPassTrackType track) => track switch
    {
        SeasonalPassTrackType.Free => FreeRewardsCollected,
        SeasonalPassTrackType.Paid => PaidRewardsCollected,
        SeasonalPassTrackType.Super => PaidSuperRewardsCollected,
        _ => null,
    };

    /// <summary>
    /// Each flag opens its own track: PaidSuper alone doesn't open Paid.
    /// </summary>
    public bool HasTrack(SeasonalPassTrackType track) => track switch
    {
        SeasonalPassTrackType.Free => true,
        SeasonalPassTrackType.Paid => Paid,
        _ => PaidSuper,
    };

    private IEnumerable<string> GetWaitingRewards()
    {
        var tokens = Tokens;
        // Looks at the first reward of a track. A second one doesn't count by itself.
        return from tier in Tiers
               where tier.Tokens <= tokens
               from track in Tracks
               let reward = GetReward(tier, track)
               where reward != "" && HasTrack(track) && !HasCollectedPassReward(tier.Tokens, track)
               select reward;
    }
}
