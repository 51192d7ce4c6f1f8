using Drovane.Model.Rewards;
using Drovane.Run.Rooms;

namespace Drovane.Screens.Run;

/// <summary>One thing that a run has earned, as it lay in the room.</summary>
public sealed record LootCell(string Id, long Amount, Sprite? Icon)
{
    public static LootCell Of(RewardItemModel reward) => new(reward.Id, reward.Amount, DropLook.Of(reward.Id, reward.Rarity, reward.Amount).Icon);
}
