using System.IO.Compression;
using System.Text;
using Drovane.Services;

namespace Drovane.Model.Persistence;

/// <summary>Packs player models for the server and stores them there: as text, compressed, encrypted, in parts.</summary>
internal static class ModelBlobs
{
    public const string Collection = "PlayerData";
    public const string CurrentKey = "PlayerModel";

    // No real model is that small.
    private const int SmallestBlob = 501;
    private const int DefaultPartSize = 16_000;

    public static async Task<bool> StoreCurrent(IDataStorage storage, string json, string origin, long version) =>
        await Pack(json) is var data && (data.Length < SmallestBlob
            || await storage.StagedStoreMultiPartDataAsync(Collection, CurrentKey, data, origin, version, PartSize));

    /// <summary>Keeps a dated copy, with the account's public notes beside it.</summary>
    public static async Task<bool> StoreBackup(IDataStorage storage, PlayerModel model, string origin, string? accountNotes)
    {
        var time = Time.Clock.UtcNow.ToString("yyyyMMddHHmmss");
        var json = JsonSerialization.SerializeObject(model);
        var data = await Pack(json);
        var isStored = data.Length < SmallestBlob
            || await storage.StoreMultiPartDataAsync(Collection, $"PlayerModel_{time}_", data, origin, model.CommandCount, PartSize);
        var areNotesStored = string.IsNullOrEmpty(accountNotes)
            || await storage.StoreDataAsync(Collection, $"Metadata_{time}", accountNotes);
        return isStored && areNotesStored;
    }

    /// <summary>Keeps a copy that this game can't read, or not wholly, before one that it can takes its place.</summary>
    public static async Task<bool> StoreAside(IDataStorage storage, string json) => await storage.StoreMultiPartDataAsync(
        Collection, $"PlayerModel_Damaged_{Time.Clock.UtcNow:yyyyMMddHHmmss}_", await Pack(json), "Damaged", 0, PartSize);

    /// <summary>Null when the server has none.</summary>
    public static Task<string?> LoadCurrent(IDataStorage storage, string userId) => Load(storage, CurrentKey, userId);

    /// <summary>The current copy or a dated one. Null when the server has none of this name.</summary>
    public static async Task<string?> Load(IDataStorage storage, string key, string userId) =>
        await storage.LoadMultiPartDataAsync(Collection, key, userId) is { Length: > 0 } data ? await Unpack(data) : null;

    private static int PartSize => Maybe.GameData?.GetConfig("Nakama.ChunkSizeBytes", DefaultPartSize) ?? DefaultPartSize;

    // The work is done on a pool thread, which must not ask for services: they may be gone by then.

    private static Task<byte[]> Pack(string json)
    {
        var encryption = S.Encryption;
        return PoolWork.Run(() =>
        {
            using var packed = new MemoryStream();
            using (var gzip = new GZipStream(packed, CompressionLevel.Fastest))
                gzip.Write(Encoding.UTF8.GetBytes(json));
            return encryption.Encrypt(packed.ToArray());
        });
    }

    private static Task<string> Unpack(byte[] data)
    {
        var encryption = S.Encryption;
        return PoolWork.Run(() =>
        {
            using var gzip = new GZipStream(new MemoryStream(encryption.Decrypt(data)), CompressionMode.Decompress);
            using var reader = new StreamReader(gzip, Encoding.UTF8);
            return reader.ReadToEnd();
        });
    }
}
