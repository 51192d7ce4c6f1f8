using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

/// <summary>Takes one of the seasons whose paid line opens by itself. Whoever runs it then opens the line.</summary>
public sealed class SeasonalPassAutoActivateCommand(bool isSuper) : IModelCommand
{
    public bool IsSuper { get; } = isSuper;

    public ModelCommandErrorType Execute()
    {
        var pass = S.PlayerModel.SeasonalPassModel;
        if ((IsSuper ? pass.AutoActivationLeftSuper : pass.AutoActivationLeft) < 1)
            return CommandHelpers.Refuse($"SeasonalPassAutoActivateCommand: cannot auto activate bp{(IsSuper ? " super" : "")}");

        if (IsSuper)
            pass.AutoActivationLeftSuper--;
        else
            pass.AutoActivationLeft--;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives one reward of a tier.</summary>
/// <param name="isAutoCollectAtEndSeason">All are given at once, and shown together.</param>
public abstract class CollectSeasonalPassCommandBase(int tokens, int season, SeasonalPassTrackType track,
    bool isAutoCollectAtEndSeason) : IModelCommand
{
    public int Tokens { get; } = tokens;

    public int Season { get; } = season;

    public SeasonalPassTrackType Track { get; } = track;

    public bool IsAutoCollectAtEndSeason { get; } = isAutoCollectAtEndSeason;

    internal static string PaidAction => S.PlayerModel.SeasonalPassModel.Paid ? "battle_pass_paid" : "battle_pass_free";

    public ModelCommandErrorType Execute()
    {
        var (player, pass) = (S.PlayerModel, S.PlayerModel.SeasonalPassModel);
        if (S.GameData.SeasonalPassRewards.Find(row => row.Tokens == Tokens && row.Season == Season) is not { } tier)
            return CommandHelpers.Refuse($"CollectSeasonalPassRewardCommand: info not found for tokens {Tokens}");
        if (GetReward(tier) is not { Length: > 0 } reward)
            return CommandHelpers.Refuse($"CollectSeasonalPassRewardCommand: reward not found for tokens {Tokens} for track {Track}");
        if (pass.HasCollectedPassReward(Tokens, Track))
            return CommandHelpers.Refuse(
                $"CollectSeasonalPassRewardCommand: reward already collected for tokens {Tokens} for track {Track}");
        if (Season != pass.Season || pass.Tokens < Tokens || !pass.HasTrack(Track) || !IsAllowed(pass))
            return CommandHelpers.Refuse($"CollectSeasonalPassRewardCommand: reward not earned for tokens {Tokens} for track {Track}");

        var rewards = player.GachaModel.LastGachaResult = player.GachaModel.GetGachaRewards(reward);
        var isOutdated = IsOutdated(rewards);
        if (!isOutdated)
        {
            player.AddRewards(rewards, canOverflowSoftLimit: true, PaidAction, $"{Tokens}", Track.ToString());
            player.CurrencyInventory.SetEnergySoftLimit();
        }

        pass.RewardCollected(Tokens, Track);
        Collected(pass);
        if (isOutdated || IsAutoCollectAtEndSeason)
            player.GachaModel.LastGachaResult = null;
        return ModelCommandErrorType.Ok;
    }

    protected abstract string GetReward(SeasonalPassRewardsData tier);

    protected virtual bool IsAllowed(SeasonalPassModel pass) => true;

    protected virtual bool IsOutdated(RewardListModel? rewards) => false;

    protected virtual void Collected(SeasonalPassModel pass) { }
}

/// <param name="tokens">The tokens of the tier.</param>
/// <param name="season">The season of the tier.</param>
/// <param name="track">The line.</param>
/// <param name="rewardIndex">1 for the second of two to choose from.</param>
/// <param name="isAutoCollectAtEndSeason">All are given at once, and shown together.</param>
public sealed class CollectSeasonalPassRewardCommand(int tokens, int season, SeasonalPassTrackType track, int rewardIndex,
    bool isAutoCollectAtEndSeason)
    : CollectSeasonalPassCommandBase(tokens, season, track, isAutoCollectAtEndSeason)
{
    public int RewardIndex { get; } = rewardIndex;

    protected override string GetReward(SeasonalPassRewardsData tier) => SeasonalPassModel.GetReward(tier, Track, RewardIndex);

    // Boosts last as long as their season.
    protected override bool IsOutdated(RewardListModel? rewards) => S.PlayerModel.SeasonalPassModel.IsSeasonFinished()
        && rewards?.Rewards.Exists(reward => reward.Id.StartsWith("Boost", StringComparison.Ordinal)) == true;
}

/// <summary>Gives the shards of the hero that the player chose.</summary>
public sealed class CollectSeasonalPassHeroCommand(int tokens, int season, SeasonalPassTrackType track,
    CurrencyType heroShardCurrency, int heroShardAmount, bool isAutoCollectAtEndSeason)
    : CollectSeasonalPassCommandBase(tokens, season, track, isAutoCollectAtEndSeason)
{
    /// <summary>Begins the reward of a tier that lets the player choose.</summary>
    public static readonly string RewardHero = "Unlock0StarHero";

    public CurrencyType RewardCurrencyType { get; } = heroShardCurrency;

    public int RewardAmount { get; } = heroShardAmount;

    protected override string GetReward(SeasonalPassRewardsData tier) => $"{RewardCurrencyType}:{RewardAmount}";

    protected override bool IsAllowed(SeasonalPassModel pass) => pass.MayChoose(RewardCurrencyType);

    protected override void Collected(SeasonalPassModel pass) => pass.ChosenHeroCurrencyType = RewardCurrencyType;
}

/// <summary>Buys the tokens of a whole tier.</summary>
public sealed class SeasonalPassAdvanceTierCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var (player, pass) = (S.PlayerModel, S.PlayerModel.SeasonalPassModel);
        if (pass.NoActiveSeason)
            return CommandHelpers.Refuse("SeasonalPassAdvanceTierCommand: no season.");

        var action = CollectSeasonalPassCommandBase.PaidAction;
        var (last, next) = pass.GetNextTokenGoal();
        if (!Cashier.Pay(CurrencyType.Hard, pass.GetSkipTierPrice(), currencyExchangeAllowed: true, action))
            return CommandHelpers.Refuse("SeasonalPassAdvanceTierCommand: cannot afford.", ModelCommandErrorType.NotEnoughCurrency);

        player.AddReward(new RewardItemModel(nameof(CurrencyType.SeasonalPassToken), 0, next - last), canOverflowSoftLimit: true, action,
            $"{last}", $"{next}");
        pass.NumberTimesSkipped++;
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Gives what the tokens beyond the last tier are worth.</summary>
public sealed class SeasonalPassCollectBonusRewardCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var (player, pass) = (S.PlayerModel, S.PlayerModel.SeasonalPassModel);
        var amount = pass.BonusRewardAmount;
        if (!pass.BonusRewardCanCollect)
            return CommandHelpers.Refuse("SeasonalPassCollectBonusRewardCommand: bonus reward already collected");
        if (amount <= 0)
            return CommandHelpers.Refuse("SeasonalPassCollectBonusRewardCommand: no bonus reward to collect");

        var currency = pass.BonusRewardCurrency;
        if (currency == CurrencyType.None)
            currency = pass.SeasonalPassData?.BonusRewardCurrency ?? CurrencyType.None;
        player.GachaModel.LastGachaResult = GachaModel.GetGachaRewardFromCurrency(currency, amount);
        pass.BonusRewardPaid += amount;
        pass.BonusRewardCanCollect = false;
        pass.InitBonusReward();
        player.AddItem(currency.ToString(), amount, -1, canOverflowSoftLimit: true, "battle_pass_paid", $"{pass.Tokens}", $"{amount}");
        return ModelCommandErrorType.Ok;
    }
}

public sealed class SeasonalPassStartNewTasksCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.SeasonalPassModel.UpdateDailyTasks();
        S.PlayerModel.SeasonalPassModel.UpdateSeasonTasks();
        return ModelCommandErrorType.Ok;
    }
}

public sealed class SeasonalPassTaskRerollCommand(int taskIndex) : IModelCommand
{
    public int TaskIndex { get; } = taskIndex;

    public ModelCommandErrorType Execute()
    {
        S.PlayerModel.SeasonalPassModel.RerollDailyTask(TaskIndex);
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Follows the calendar. With a new season, the guild may give gifts again.</summary>
public sealed class UpdateSeasonalPassCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        var (pass, gifts) = (S.PlayerModel.SeasonalPassModel, S.PlayerModel.GuildModel.GiftsModel);
        pass.UpdateSeason();
        if (S.GuildsService?.PlayerGuild is not { } guild || gifts.GiftForGuildSeason == pass.Season)
            return ModelCommandErrorType.Ok;

        gifts.BeginSeasonInGuild(guild, pass.Season);
        return ModelCommandErrorType.Ok;
    }
}
