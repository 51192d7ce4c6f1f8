namespace Drovane.Services;

/// <summary>Fetches assets that are not on this machine. A game that is installed whole has no such service.</summary>
public interface IAssetDownloads : IService
{
    IReadOnlyList<string> AllKeys { get; }

    /// <summary>The bytes that are still missing of these assets.</summary>
    Task<long> GetDownloadSizeAsync(IReadOnlyList<string> keys);

    /// <summary>Fetches them all, and tells how far it is, 0 to 1.</summary>
    Task DownloadAsync(IReadOnlyList<string> keys, Action<float> onProgress);
}
