namespace Drovane.Social;

/// <summary>Finds opponents for the arena and keeps the score.</summary>
public partial interface IArenaPvPMatchmakingService : IService
{
    Task SubmitResultAsync(string tournamentId, bool won, bool flawless, string? opponentId, string? defenderCharacterId);
}
