using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using static Drovane.Model.Run.EndCoreGameCommand;

namespace Drovane.Model.Run;

/// <summary>Counts a finished run for achievements and tasks.</summary>
internal sealed class RunCounters(PlayerModel player, CoreGameModel run)
{
    private const string DarkTower = "DarkTower";

    private readonly string? _eventId = player.LiveEventsModel.PlayedEventId;

    public void Count(Result result)
    {
        if (result == Result.Complete)
            CountVictory();
        foreach (var place in new[] { "", "2", "3" })
        {
            player.BlackboardModel.SetCounterMax("ClearRoomsNoDamage" + place, run.MaxClearRoomsNoDamage);
            player.BlackboardModel.SetCounterMax("KillEnemyNoDamage" + place, run.MaxNumberEnemyHitNoDamage);
        }

        if (result != Result.Abandon)
            CountMode();
    }

    /// <summary>A run that was not played has no hits or hearts to count.</summary>
    public void CountRaid()
    {
        CountEventVictory();
        CountMode();
    }

    private void CountVictory()
    {
        var world = player.CurrentWorld;
        if (!run.HealthDroppedBelow50Percent)
        {
            Add("ClearWorldHPAbove50P");
            if (_eventId is null)
            {
                Add($"ClearWorldHPAbove50PWorld{world}");
                Add($"ClearWorld{world}");
                if (player.IsStoryModePlayed)
                    Add("ClearWorldCampaignHPAbove50P");
            }
        }

        if (_eventId is not null)
            CountEventVictory();
        else
        {
            player.BlackboardModel.SetCounter("ClearWorldMaxHits", run.NumberTimesHit);
            player.BlackboardModel.SetCounter($"ClearWorldMaxHitsWorld{world}", run.NumberTimesHit);
            if (player.IsStoryModePlayed && !run.IsTrialPlayed)
                Add("ClearWorldCampaign");
        }

        if (GetRarity(run.CharacterId, run.CharacterSkin) != 0
            || GetRarity(player.EquipmentModel.GetEquippedItem(EquipmentType.Weapon)?.Id, run.WeaponSkin) != 0)
            Add("ClearWorldNotCommonSkin");
    }

    private void CountEventVictory()
    {
        Add("ClearWorldAnyEvent");
        Add($"ClearWorldEvent{_eventId}");
        if (player.LiveEventsModel.PlayedEventData is { Category: "Hero" })
            Add("ClearAnyWeeklyHeroDungeon");
    }

    private void CountMode()
    {
        Add("PlayRun");
        if (_eventId is not null && _eventId != DarkTower)
        {
            Add("PlayEvent");
            if (player.LiveEventsModel.PlayedEventData is { TabId: "Weekly" })
            {
                player.LiveEventsModel.TrackWeeklyEvent();
                player.LiveOpsModel.AddTaskProgress(MiniGameEventTaskTypes.PlayWeeklyEvent);
            }

            if (_eventId.StartsWith("BossDungeon", StringComparison.Ordinal))
                player.LiveOpsModel.AddTaskProgress(MiniGameEventTaskTypes.PlayBossDungeon);
        }
        else if (player.IsStoryModePlayed)
        {
            if (!run.IsTrialPlayed)
                Add("PlayCampaign");
            player.LiveOpsModel.AddTaskProgress(MiniGameEventTaskTypes.PlayWorlds);
        }
        else if (player.IsTowerModePlayed)
            Add("PlayTower");
        else if (player.IsElementalTower || _eventId == DarkTower)
            Add("PlayETower");
    }

    private void Add(string counter) => player.BlackboardModel.IncreaseCounter(counter, 1);

    private static int GetRarity(string? wearer, string? skin) =>
        skin is null || wearer is null ? 0 : S.GameData.GetSkin(skin, wearer)?.Rarity ?? 0;
}
