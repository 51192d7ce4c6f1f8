using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

/// <summary>Opens boxes: turns their rows into rewards.</summary>
public sealed partial class GachaModel
{
    /// <summary>What the reward popup shows next. Saved, so that it is shown even if the game ends first.</summary>
    public RewardListModel? LastGachaResult { get; set; }

    /// <summary>The odds of the last box; kept for testers only.</summary>
    public RewardGachaInfo? DebugRewardGachaInfo { get; set; }
}
