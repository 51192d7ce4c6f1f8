using Drovane.Kit;
using Drovane.Model.Rewards;
using Drovane.Run.Combat;
using Drovane.Services;

namespace Drovane.Run.Abilities;

/// <summary>A hound that found something, and lets go of it beside its hero.</summary>
public class PetCharacterDropSpecialReward : CharacterAbility
{
    private const float TextDelay = 1f;
    private static readonly Vector2 TextOffset = new(0f, 1.1f);

    [Authored("Appears when it lets go.")] public SceneObject? DropVfxPrefab { get; init; }
    [Authored("Appears with each text.")] public SceneObject? DropTextVfxPrefab { get; init; }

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
        if (RewardInstances.Count == 0)
            return;

        foreach (var drop in RewardInstances)
        {
            drop.Position = Position + Rng.InCircle() * 0.1f;
            drop.Object.Active = true;
        }
        Get<PetCharacterIdleSound>()?.PlayIdleSoundNow();
        DropVfxPrefab?.Copy(Character.Object.Parent, Position);
        Run(TellFinds());
    }

    private IEnumerator<Wait> TellFinds()
    {
        foreach (var itemId in RewardInstances.ConvertAll(drop => drop.ItemId))
        {
            var text = Texts.Get("HoundPerk.Found{Item}", Texts.Get("Generic.Currency." + itemId));
            DrovaneCharacter.ShowCoreGameTextMsg(CoreGameFloatingTextType.GenericText, text, Position + TextOffset, null);
            DropTextVfxPrefab?.Copy(Character.Object.Parent, Position + TextOffset);
            yield return Wait.Seconds(TextDelay);
        }
    }
}
