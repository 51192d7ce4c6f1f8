using Drovane.Run.Abilities;
using Drovane.Run.Combat;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Ai;

/// <summary>Leaves the room alive, and takes along what it carries.</summary>
public sealed class AIActionDisappear : AIAction
{
    private const int NoticePriority = 10;

    [Authored("Heard as it goes.")] public string SoundEffectId { get; init; } = "";

    protected internal override void PerformAction()
    {
        if (Character is not DrovaneCharacter fighter)
            return;

        DrovaneLevelManager.Instance?.EnemyDisappeared(fighter);
        fighter.Ruin.End();
        Character.Object.Active = false;
        Audio.PlayAt(SoundEffectId, Position);
        if ((fighter.TargetType & TargetTypes.Golden) == 0)
            return;

        ServiceLocator.Get<ICoreGameNotifications>()?.AddInfoGoldenPig(Texts.Get("Core.Notification.GoldPigEscaped"), "",
            NoticePriority, 0f);
        WithdrawRewards(fighter);
    }

    private static void WithdrawRewards(DrovaneCharacter fighter)
    {
        if (fighter.FindAbility<CharacterDropOnDeath>() is not { } drops
            || Maybe.PlayerModel?.CoreGameModel?.CurrentRoomRewards is not { } rewards)
            return;

        foreach (var drop in drops.RewardInstances)
            if (drop.IsFromCharacterGacha)
                rewards.RemoveReward(new(drop.ItemId, drop.Rarity, drop.Amount));
    }
}
