using Nakama;

namespace Drovane.Services;

public enum StorageReadPermission
{
    NoRead = 0,
    OwnerRead = 1,
    PublicRead = 2,
}

public enum StorageWritePermission
{
    NoWrite = 0,
    OwnerWrite = 1,
}

/// <summary>Single JSON objects on the server, by collection, key and owner.</summary>
public static class DataStorageHelpers
{
    /// <summary>Owns what belongs to no player.</summary>
    public const string SystemUser = "00000000-0000-0000-0000-000000000000";

    internal static NakamaService Server => S.NakamaService ?? throw new InvalidOperationException("The game plays without a server");

    public static WriteStorageObject Describe(string collection, string key, string value,
        StorageReadPermission read = StorageReadPermission.OwnerRead, StorageWritePermission write = StorageWritePermission.OwnerWrite) =>
        new() { Collection = collection, Key = key, Value = value, PermissionRead = (int)read, PermissionWrite = (int)write };

    /// <summary>True when the server has acknowledged every object.</summary>
    public static async Task<bool> StoreDataAsync(params IApiWriteStorageObject[] objects)
    {
        try
        {
            var acknowledged = (await Server.Ask((client, session) => client.WriteStorageObjectsAsync(session, objects))).Acks.Count();
            S.Log.Info($"Successfully sent {acknowledged} objects");
            return acknowledged == objects.Length;
        }
        catch (Exception error)
        {
            S.Log.Warning("An exception has occured while sending user data: " + error);
            return false;
        }
    }

    /// <summary>Null when there is no such object. A failure throws.</summary>
    public static async Task<string?> ReadAsync(string collectionName, string key, string userId, ISession? reader = null)
    {
        var id = new StorageObjectId { Collection = collectionName, Key = key, UserId = userId };
        var found = await Server.Ask((client, session) => client.ReadStorageObjectsAsync(reader ?? session, [id]));
        return found.Objects.Select(stored => stored.Value ?? "").FirstOrDefault();
    }

    /// <summary>Null when there is no such object, and after a failure too: only for what the game can do without.</summary>
    public static async Task<string?> LoadDataAsync(string collectionName, string key, string userId)
    {
        try
        {
            var value = await ReadAsync(collectionName, key, userId);
            if (value is null)
                S.Log.Info($"LoadDataAsync: No data in {collectionName}.{key} found for this user");
            return value;
        }
        catch (Exception error)
        {
            S.Log.Warning("LoadDataAsync: An exception has occured while receiving user data: " + error);
            return null;
        }
    }

    /// <summary>Deletes one of the player's own objects.</summary>
    public static async Task<bool> DeleteDataAsync(string collectionName, string key)
    {
        try
        {
            var id = new StorageObjectId { Collection = collectionName, Key = key };
            await Server.Tell((client, session) => client.DeleteStorageObjectsAsync(session, [id]));
            return true;
        }
        catch (Exception error)
        {
            S.Log.Warning($"An exception has occured while deleting {collectionName}-{key}: {error}");
            return false;
        }
    }
}
