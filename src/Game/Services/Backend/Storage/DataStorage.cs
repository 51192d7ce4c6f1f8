using System.Globalization;
using Nakama;

namespace Drovane.Services;

/// <summary>A record that wants to know where it came from.</summary>
public interface IDataStorageObject
{
    string Id { get; set; }

    string UserId { get; set; }

    /// <summary>When it was made, in milliseconds since 1970.</summary>
    long Date { get; set; }

    /// <summary>Called once the three are set.</summary>
    void Init();
}

/// <summary>Reads and writes the records of one collection. What couldn't be fetched is null.</summary>
public abstract class DataStorage<T> where T : class
{
    public abstract string CollectionName { get; }

    public abstract StorageWritePermission WritePermission { get; }

    public abstract StorageReadPermission ReadPermission { get; }

    private static string CurrentUser => S.Nakama?.UserId ?? "";

    public abstract string StorageKey(T message);

    public Task<bool> StoreDataAsync(T data) => StoreDataAsync(StorageKey(data), JsonSerialization.SerializeObject(data));

    public Task<bool> StoreDataAsync(string key, string data) =>
        DataStorageHelpers.StoreDataAsync(DataStorageHelpers.Describe(CollectionName, key, data, ReadPermission, WritePermission));

    public Task<T?> LoadDataAsyncForCurrentUser(string key) => LoadDataAsync(key, CurrentUser);

    public Task<T?> LoadDataAsyncForSystem(string key) => LoadDataAsync(key, DataStorageHelpers.SystemUser);

    public async Task<T?> LoadDataAsync(string key, string userId)
    {
        if (await LoadDataJsonAsync(key, userId) is { } json)
            return JsonSerialization.DeserializeObject<T>(json);

        S.Log.Info("Couldn't retrieve data with key " + key);
        return null;
    }

    public Task<string?> LoadDataJsonAsync(string key, string userId) => DataStorageHelpers.LoadDataAsync(CollectionName, key, userId);

    public Task<List<T>?> LoadListDataForCurrentUserAsync(int limit, string? cursor = null) =>
        LoadListDataAsync(CurrentUser, limit, cursor);

    public Task<List<T>?> LoadListDataForSystemAsync(int limit, string? cursor = null) =>
        LoadListDataAsync(DataStorageHelpers.SystemUser, limit, cursor);

    /// <summary>A value that can't be read throws, unless <see cref="ReadListed"/> leaves it out.</summary>
    public async Task<List<T>?> LoadListDataAsync(string userId, int limit, string? cursor = null)
    {
        if (await LoadListDataJsonAsync(userId, limit, cursor) is { } page)
            return [.. page.Select(ReadListed).OfType<T>()];

        S.Log.Info("LoadListDataAsync: Couldn't retrieve data for collection " + CollectionName);
        return null;
    }

    public async Task<IEnumerable<IApiStorageObject>?> LoadListDataJsonAsync(string userId, int limit, string? cursor = null)
    {
        try
        {
            var collection = CollectionName;
            return (await DataStorageHelpers.Server.Ask(
                (client, session) => client.ListUsersStorageObjectsAsync(session, collection, userId, limit, cursor))).Objects;
        }
        catch (Exception error)
        {
            S.Log.Warning("LoadListDataJsonAsync: An exception has occured while receiving user data: " + error);
            return null;
        }
    }

    protected virtual T? ReadListed(IApiStorageObject stored) => Parse(stored);

    private static T Parse(IApiStorageObject stored)
    {
        var record = JsonSerialization.DeserializeObject<T>(stored.Value)
            ?? throw new InvalidDataException($"'{stored.Key}' holds nothing");
        if (record is IDataStorageObject traced)
        {
            traced.Id = stored.Key;
            traced.UserId = stored.UserId ?? DataStorageHelpers.SystemUser;
            traced.Date = DateTimeOffset.Parse(stored.CreateTime, CultureInfo.InvariantCulture).ToUnixTimeMilliseconds();
            traced.Init();
        }

        return record;
    }
}
