namespace Drovane.Model.LiveOps;

/// <summary>What was bought, earned and collected in a season that was left. A clock that is set back may lead into it again.</summary>
public sealed class PastSeasonModel
{
    public int Tokens { get; set; }

    public bool Paid { get; set; }

    public bool PaidSuper { get; set; }

    public int BonusRewardPaid { get; set; }

    public int NumberTimesSkipped { get; set; }

    public CurrencyType ChosenHeroCurrencyType { get; set; }

    public List<int> FreeRewardsCollected { get; set; } = [];

    public List<int> PaidRewardsCollected { get; set; } = [];

    public List<int> PaidSuperRewardsCollected { get; set; } = [];

    public List<string> TasksCollected { get; set; } = [];
}

/// <summary>The tasks of a day that was left, and those of them that were paid.</summary>
public sealed record DailyTasksProgress(List<string> Tasks, List<string> Collected);
