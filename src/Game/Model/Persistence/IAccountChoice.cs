namespace Drovane.Model.Persistence;

/// <summary>Asks the player what to do with an account found on the server when this device has none.</summary>
public interface IAccountChoice : IService
{
    /// <summary>True to go on with it, false to start anew or to keep this device's game.</summary>
    /// <param name="found">The game on the server.</param>
    /// <param name="freshGame">This device has none.</param>
    /// <param name="isWanted">Once it says no, the player isn't asked any more, and the task is cancelled.</param>
    Task<bool> AskToRestoreAsync(PlayerModel found, bool freshGame, Func<bool>? isWanted = null);
}
