using Drovane.Data;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Rewards;

namespace Drovane.Model.Run;

// Titans belong to guilds: everybody's trophies fill one chest.
public sealed partial class PrepareEndCoreGameCommand
{
    private const int TrophiesForSurviving = 1;
    private const int TrophiesForDefeating = 2;

    private bool SettleTitan(PlayerModel player, CoreGameModel run, LiveEventData row, LiveEventModel played, RewardListModel rewards)
    {
        player.BlackboardModel.IncreaseCounter("PlayTitan", 1);
        player.LiveOpsModel.AddTaskProgress(MiniGameEventTaskTypes.PlayTitan);
        var isDefeated = false;
        if (IsComplete && row.MaxTimeInRun != "")
        {
            isDefeated = run.TimeInRun < ModelTimeHelpers.GetDurationInMilliseconds(row.MaxTimeInRun) && !run.EventEnded;
            run.TitanPointsExtra = isDefeated ? TrophiesForDefeating : TrophiesForSurviving;
            AddTrophy(rewards, CurrencyType.TitanPoints, run.TitanPointsExtra, isDefeated ? "Titan.ExtraTrophy.Defeat" : "Titan.ExtraTrophy.Survive");
        }

        var hero = run.BorrowedCharacter is { } borrowed ? LiveEventModel.GetBorrowCharacterId(borrowed) : run.CharacterId ?? "";
        played.RecordTitanCharacterScore(hero, IsAbandoned ? 0 : run.TitanTrophies + run.TitanPointsExtra, run.CharacterSkin);
        if (!IsAbandoned)
        {
            SaveTitanScore(hero, run.CharacterSkin);
            player.BlackboardModel.SetCounterMax("MaxTitanLevel", run.EnemiesBossKilled + 1);
        }

        return isDefeated;
    }

    /// <summary>Adds the run's trophies to the event, to the one it belongs to, and to the guild's chest.</summary>
    public static void SaveTitanScore(string characterId, string? skin)
    {
        var player = S.PlayerModel;
        if (player.CoreGameModel is not { } run || player.LiveEventsModel is not { PlayedLiveEventModel: { LiveEventData: { } row } played } events)
            return;

        var score = run.TitanTrophies + run.TitanPointsExtra;
        var parent = events.Events.Get(row.Parent);
        foreach (var scored in new[] { parent, played })
        {
            if (scored is null)
                continue;

            scored.Score += score;
            scored.GuildMilestoneScore += score;
        }

        if (parent is null || S.GuildsService is not { PlayerGuild: { } guild } guilds)
            return;

        var end = parent.GetEndTime();
        guilds.AddChestScoreAsync(guild, parent.Id, score, parent.StartTime, end, row.Id, characterId, skin).WrapErrors();
        parent.TitanEventScores[played.Id] = parent.TitanEventScores.GetValueOrDefault(played.Id) + score;
        guilds.SetLocalPlayerChestScore(parent.Id, parent.StartTime, end, parent.Score);
    }
}
