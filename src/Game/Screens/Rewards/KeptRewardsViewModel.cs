namespace Drovane.Screens.Rewards;

/// <summary>What was still to be had when a season or an event ended. The markup <c>KeptRewards</c> shows it.</summary>
public abstract class KeptRewardsViewModel : ViewModelBase
{
    // Between the message and the button.
    private const float HallHeight = 572f;

    public string Title { get; protected init; } = "";

    public string Message { get; protected init; } = "";

    /// <summary>What is given without a question.</summary>
    public IReadOnlyList<RewardItemViewModel> RewardItemViewModels { get; protected init; } = [];

    public bool AreFew => RewardGrid.AreFew(RewardItemViewModels.Count);

    public Vector2 SizeOfCards => RewardGrid.ScaleOfCards(RewardItemViewModels.Count);

    public int Columns => RewardGrid.Columns(RewardItemViewModels.Count);

    public Vector2 Size => RewardGrid.Scale(RewardItemViewModels.Count, HallHeight);
}
