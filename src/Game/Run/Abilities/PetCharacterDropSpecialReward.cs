using Drovane.Kit;
using Drovane.Model.Rewards;

namespace Drovane.Run.Abilities;

/// <summary>A hound that found something, and lets go of it beside its hero.</summary>
public partial class PetCharacterDropSpecialReward : CharacterAbility
{
    /// <summary>What it carries, switched off.</summary>
    public List<RewardDrop> RewardInstances { get; } = [];

    public virtual void AddReward(RewardItemModel item, bool isFromCharacterGacha = false)
    {
        if (S.PoolManager?.GetPool("CoreGameReward")?.Take()?.Get<RewardDrop>() is not { } drop)
            return;

        drop.Init(item.Id, item.Rarity, item.Amount, isFromCharacterGacha);
        RewardInstances.Add(drop);
    }

    public virtual void DropHoundRewards()
    {
        foreach (var drop in RewardInstances)
        {
            drop.Position = Position + Rng.InCircle() * 0.1f;
            drop.Object.Active = true;
        }
    }
}
