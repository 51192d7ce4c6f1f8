namespace Drovane.Screens.Rewards;

/// <summary>Rewards as a paper lists them: the fewer there are, the more room each takes.</summary>
public sealed class PaperRewards(IReadOnlyList<RewardItemViewModel> rewards)
{
    private const int MostRows = 4;

    public RewardItemViewModel? Only => rewards is [var only] ? only : null;

    public IReadOnlyList<RewardItemViewModel>? Rows => rewards.Count is > 1 and <= MostRows ? rewards : null;

    public IReadOnlyList<RewardItemViewModel>? Cells => rewards.Count > MostRows ? rewards : null;
}
