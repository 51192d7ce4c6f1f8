using Drovane.Model.Commands;

namespace Drovane.Social;

/// <summary>A change to the arena's part of the save that can't be refused.</summary>
public abstract class ArenaCommand : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        Change(S.PlayerModel.ArenaPvPModel);
        return ModelCommandErrorType.Ok;
    }

    protected abstract void Change(ArenaPvPModel arena);
}

public sealed class ResetArenaPvPCycleScoreCommand : ArenaCommand
{
    protected override void Change(ArenaPvPModel arena) => arena.InitiatedMatches = arena.Victories = arena.FlawlessVictories = 0;
}

public sealed class ResetArenaPvPDefenderCharacterStatsCommand : ArenaCommand
{
    protected override void Change(ArenaPvPModel arena) => arena.DefenderCharacterStats.Clear();
}

public sealed class SetArenaPvPDefenderCharacterCommand(string characterId) : ArenaCommand
{
    protected override void Change(ArenaPvPModel arena) => arena.DefenderCharacter = characterId;
}

public sealed class SetArenaPvPDefenderLoadoutCommand(int loadoutIndex) : ArenaCommand
{
    protected override void Change(ArenaPvPModel arena) => arena.DefenderLoadout = Math.Clamp(loadoutIndex, 0, ArenaPvPModel.LastLoadout);
}

public sealed class SetArenaPvPEnrolledWeekCommand(string? tournamentId, long weekStartMilli) : ArenaCommand
{
    protected override void Change(ArenaPvPModel arena) =>
        (arena.EnrolledTournamentId, arena.EnrolledWeekStart) = (tournamentId, weekStartMilli);
}

public sealed class SetArenaPvPLastResetSeasonCycleCommand(long seasonStartMilli) : ArenaCommand
{
    protected override void Change(ArenaPvPModel arena) => arena.LastResetSeasonStart = seasonStartMilli;
}

public sealed class SetArenaPvPSeasonJoinWeekCommand(long weekStartMilli) : ArenaCommand
{
    protected override void Change(ArenaPvPModel arena) => arena.SeasonJoinWeekStart = weekStartMilli;
}

public sealed class SetArenaPvPDefenderCharacterStatsCommand(string? characterId, int wins, int losses) : IModelCommand
{
    public ModelCommandErrorType Execute()
    {
        if (string.IsNullOrEmpty(characterId))
            return ModelCommandErrorType.Error;

        S.PlayerModel.ArenaPvPModel.DefenderCharacterStats[characterId] = new() { Wins = wins, Losses = losses };
        return ModelCommandErrorType.Ok;
    }
}

/// <summary>Opens the arena's daily crate, which grows with the player's tier.</summary>
public sealed class ClaimDailyArenaPvpRewardCommand : IModelCommand
{
    public static string GetChestIdForCurrentTier() =>
        $"DailyArenaPvpChestT{(ArenaPvPLeague.Current?.CurrentDivision is >= 1 and <= 3 and var division ? division + 1 : 1)}";

    public ModelCommandErrorType Execute()
    {
        if (!ClaimDailyLeagueRewardCommand.OpenCrate(nameof(ClaimDailyArenaPvpRewardCommand), GetChestIdForCurrentTier()))
            return ModelCommandErrorType.Error;

        var arena = S.PlayerModel.ArenaPvPModel;
        arena.ClaimableDailyRewardCount = Math.Max(0, arena.ClaimableDailyRewardCount - 1);
        return ModelCommandErrorType.Ok;
    }
}
