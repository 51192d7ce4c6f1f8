namespace Drovane.Services;

/// <summary>The player's files on the game server. Large ones are kept in parts under a common version.</summary>
/// <remarks>A read that fails throws: it must never be taken for "nothing stored".</remarks>
public interface IDataStorage : IService
{
    /// <summary>-1 when nothing is stored. The flag says that someone other than a player's device wrote it.</summary>
    Task<(long Version, bool ExternallyModified)> GetMultiPartDataVersion(string collection, string key, string userId);

    Task<byte[]?> LoadMultiPartDataAsync(string collection, string key, string userId);

    /// <summary>Writes the parts over the old ones.</summary>
    Task<bool> StoreMultiPartDataAsync(string collection, string key, byte[] data, string origin, long version, int partSize);

    /// <summary>Writes the parts beside the old ones and then changes over, so that there is always a whole file.</summary>
    Task<bool> StagedStoreMultiPartDataAsync(string collection, string key, byte[] data, string origin, long version, int partSize);

    /// <summary>Stores a small text that only the player may read and change.</summary>
    Task<bool> StoreDataAsync(string collection, string key, string value);

    /// <summary>Deletes a small file of the player. False when it is still there.</summary>
    Task<bool> DeleteDataAsync(string collection, string key);
}
