using Drovane.Data;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

/// <summary>What a box is opened for.</summary>
public enum GenerationType
{
    /// <summary>Rewards to give.</summary>
    Reward = 0,

    /// <summary>An example of what an opening looks like.</summary>
    Visualization = 1,

    /// <summary>All that is inside, with its odds.</summary>
    DropOdds = 2,
}

/// <summary>Turns box rows of its own kind into rewards: a random hero, a piece of equipment. Null for rows of other kinds.</summary>
public interface IGachaRewardGenerator
{
    /// <summary>Off: its rewards are drawn, but not given.</summary>
    bool GachaEnabled { get; set; }

    RewardItemModel? GenerateReward(GachaBoxData boxData, bool randomizeEach, GenerationType generationType);

    /// <summary>What the row can give, without a draw.</summary>
    RewardItemModel? GeneratePotentialReward(GachaBoxData boxData);

    /// <summary>Ten of the item are ten draws of one.</summary>
    bool NeedRandomizeEach(string itemId);
}
