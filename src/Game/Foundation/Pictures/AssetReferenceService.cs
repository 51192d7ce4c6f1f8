namespace Drovane.Foundation;

/// <summary>Holds one loaded template for each key, until another takes its place.</summary>
public sealed class AssetReferenceService : IService
{
    private readonly Dictionary<string, AssetHandle<SceneObject>> _handles = [];

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    /// <summary>Hands the template over. The one held under the key before is let go afterwards, or at once.</summary>
    public void LoadAddressableAsset(string key, string address, Action<SceneObject> setter, bool releaseBeforeLoadIfExists = false)
    {
        if (releaseBeforeLoadIfExists)
            TryReleaseAddressableAsset(key);
        if (Assets.Hold<SceneObject>(address) is not { } handle)
        {
            S.Log.Info("Failed to load addressable asset " + address);
            return;
        }

        setter(handle.Asset);
        TryReleaseAddressableAsset(key);
        _handles.Add(key, handle);
    }

    public bool TryReleaseAddressableAsset(string key)
    {
        if (!_handles.Remove(key, out var handle))
            return false;

        handle.Dispose();
        return true;
    }
}
