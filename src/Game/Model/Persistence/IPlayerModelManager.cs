namespace Drovane.Model.Persistence;

/// <summary>Owns the one player model, loads it and keeps it safe.</summary>
public interface IPlayerModelManager : IService
{
    /// <summary>Null until it is loaded or made.</summary>
    PlayerModel? PlayerModel { get; }

    /// <summary>Keeps what has changed, a moment later and without stopping the game.</summary>
    /// <param name="isCritical">Also send it to the server without waiting for the next regular time.</param>
    void Save(bool isCritical = false);

    /// <summary>Writes what was not written yet before it returns. For when the program may end.</summary>
    void Flush();

    /// <summary>Forgets the player for good.</summary>
    void Reset();
}
