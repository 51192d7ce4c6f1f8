using Drovane.Model.Rewards;
using Drovane.Run.Rooms;

namespace Drovane.Screens.Run;

/// <summary>One thing that a run has earned, as it lay in the room.</summary>
public sealed record LootCell(string Id, long Amount, Sprite? Icon, string Name)
{
    public static LootCell Of(RewardItemModel reward)
    {
        var look = DropLook.Of(reward.Id, reward.Rarity, amount: 1);
        return new(reward.Id, reward.Amount, look.Icon, look.Text != "" ? look.Text : DropLook.GetName(reward.Id));
    }
}
