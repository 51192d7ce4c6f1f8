using Drovane.Model.Rewards;

namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    /// <summary>Rewards of finished rooms, with the bonuses of the run.</summary>
    public RewardListModel? CoreGameRewards { get; set; }

    /// <summary>Kept only if the room is finished.</summary>
    public RewardListModel? CurrentRoomRewards { get; set; }

    public RewardListModel? ETowerFloorRewards { get; set; }

    public RewardItemModel? EventShopReward { get; set; }

    public RewardItemModel? HiddenTreasureReward { get; set; }

    /// <summary>The run is over and its rewards wait in the menu.</summary>
    public bool CanCollectRunRewards { get; set; }
}
