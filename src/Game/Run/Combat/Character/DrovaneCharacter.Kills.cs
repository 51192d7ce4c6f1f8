using Drovane.Model.MiniGames;
using Drovane.Model.Records;
using Drovane.Model.Run;
using Drovane.Run.Effects;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

// Counts killed enemies in the player's records.
public partial class DrovaneCharacter
{
    private static readonly (TargetTypes Type, string Counter)[] CountersByType =
    [
        (TargetTypes.Golden, "KillGolden"), (TargetTypes.Flying, "KillFlying"), (TargetTypes.Ground, "KillGround"),
        (TargetTypes.Melee, "KillMelee"), (TargetTypes.Ranged, "KillRanged"),
    ];

    private void CountKill(CoreGameModel run, DrovaneCharacter? hero)
    {
        run.EnemiesKilled++;
        run.NumberEnemyHitNoDamage++;
        run.MaxNumberEnemyHitNoDamage = Math.Max(run.MaxNumberEnemyHitNoDamage, run.NumberEnemyHitNoDamage);
        if (Id == "ChestMonster")
            S.ModelCommandManager.Execute(new HealingChestDestroyedCommand(), fastExecute: true);

        var counters = S.PlayerModel.BlackboardModel;
        counters.IncreaseCounter("KillEnemy", 1);
        if (hero?._playerData is { } row)
            counters.IncreaseCounter($"KillEnemyElement{row.ElementalType}", 1);
        foreach (var (type, counter) in CountersByType)
            if ((TargetType & type) != 0)
                counters.IncreaseCounter(counter, 1);
        CountSuffering(counters);
        CountPlace(counters);
        counters.IncreaseCounter("DoDamage", Health?.MaximumHealth ?? 0);
        if ((TargetType & TargetTypes.Golden) != 0)
        {
            CountTask(MiniGameEventTaskTypes.DefeatPiggy);
            AnnounceGoldenPig("Core.Notification.GoldPigKilled", KilledPigPriority);
        }
        else if (!IsBoss && S.PlayerModel.IsStoryModePlayed)
            CountTask(MiniGameEventTaskTypes.KillEnemyCampaign);
    }

    private static void CountTask(MiniGameEventTaskTypes task)
    {
        S.PlayerModel.LiveOpsModel.MiniGameEventModel?.TasksModel.AddProgress(task, 1);
        S.PlayerModel.LiveOpsModel.GamifiedGachaEventModel?.TasksModel.AddProgress(task, 1);
    }

    private void CountSuffering(BlackboardModel counters)
    {
        foreach (var damageOverTime in Perks.DamageOverTimes)
        {
            if (!damageOverTime.IsDamageActive)
                continue;

            var element = damageOverTime.Properties.Type switch
            {
                DamageOverTimeType.Poison or DamageOverTimeType.Venom => "Poison",
                DamageOverTimeType.Fire => "Fire",
                DamageOverTimeType.Electric => "Lightning",
                _ => null,
            };
            if (element is not null)
                counters.IncreaseCounter($"KillEnemyUnder{element}", 1);
        }
        if (_ice is { SlowdownStateNow: not SlowCharacterDamageOverTime.SlowdownState.None })
            counters.IncreaseCounter("KillEnemyUnderIce", 1);
    }

    private static void CountPlace(BlackboardModel counters)
    {
        if (S.PlayerModel.LiveEventsModel.PlayedEventId is not { } eventId)
        {
            counters.IncreaseCounter($"KillEnemyWorld{S.PlayerModel.CurrentWorld}", 1);
            return;
        }

        counters.IncreaseCounter("KillEnemyAnyEvent", 1);
        counters.IncreaseCounter($"KillEnemyEvent{eventId}", 1);
    }
}
