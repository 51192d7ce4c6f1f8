namespace Drovane.Data;

/// <summary>Holds the game data that is in force.</summary>
public interface IGameDataLoader<out T> : IService
{
    /// <summary>Null until the first load is done; the start-up goes no further without it.</summary>
    T GameData { get; }

    /// <summary>Whether the last load asked the server, and so holds what is newest.</summary>
    bool IsLatestGd { get; }

    /// <summary>Whether a variant of this id is still offered.</summary>
    bool IsValidGameDataId(string id);
}
