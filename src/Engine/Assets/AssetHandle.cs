namespace Drovane.Engine;

/// <summary>One use of an asset. When the last is over, the asset may drop what it can make again, such as baked pixels.</summary>
public sealed class AssetHandle<T> : IDisposable where T : class
{
    private bool _isReleased;

    internal AssetHandle(T asset)
    {
        Asset = asset;
        AssetUses.Add(asset, 1);
    }

    public T Asset { get; }

    public void Dispose()
    {
        if (_isReleased)
            return;

        _isReleased = true;
        if (AssetUses.Add(Asset, -1) == 0)
            (Asset as IFileAsset)?.Drop();
    }
}

internal static class AssetUses
{
    private static readonly Dictionary<object, int> Counts = new(ReferenceEqualityComparer.Instance);

    /// <summary>Counts and returns how many are left.</summary>
    public static int Add(object asset, int uses)
    {
        var left = Counts.GetValueOrDefault(asset) + uses;
        if (left > 0)
            Counts[asset] = left;
        else
            Counts.Remove(asset);
        return left;
    }
}
