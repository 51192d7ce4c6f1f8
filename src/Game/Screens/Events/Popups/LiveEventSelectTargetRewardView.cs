namespace Drovane.Screens.Events;

public sealed class LiveEventSelectTargetRewardView : ViewBase<LiveEventSelectTargetRewardViewModel>;
