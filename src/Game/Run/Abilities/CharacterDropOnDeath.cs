using Drovane.Kit;
using Drovane.Model.Rewards;

namespace Drovane.Run.Abilities;

/// <summary>Carries rewards and lets go of them in death.</summary>
public partial class CharacterDropOnDeath : CharacterAbility
{
    /// <summary>What it carries, and whether it is its own rather than the room's.</summary>
    public List<(RewardItemModel Reward, bool IsFromCharacterGacha)> Rewards { get; } = [];

    public virtual void AddReward(RewardItemModel reward, bool isFromCharacterGacha = false) => Rewards.Add((reward, isFromCharacterGacha));
}
