namespace Drovane.Model.Persistence;

/// <summary>Asks the player what to do with an account found on the server when this device has none.</summary>
public interface IAccountChoice : IService
{
    /// <summary>True to go on with it, false to start anew or to keep this device's game.</summary>
    Task<bool> AskToRestoreAsync(PlayerModel found, bool freshGame);
}
