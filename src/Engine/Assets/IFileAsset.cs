namespace Drovane.Engine;

/// <summary>Something that comes from a file that is no markup.</summary>
public interface IFileAsset
{
    /// <summary>A named part of it, asked for as "Id[Part]"; null if it has none of that name.</summary>
    object? Part(string name) => null;

    /// <summary>Nobody holds it any more: what can be made again may go.</summary>
    void Drop() { }
}

/// <summary>
/// A class whose objects come from files of one kind, as sprites come from SVG files. The index finds such classes by itself.
/// </summary>
public interface IFileAsset<TSelf> : IFileAsset where TSelf : class, IFileAsset<TSelf>
{
    /// <summary>The ending of its files with the point, ".svg".</summary>
    static abstract string Extension { get; }

    /// <summary>Called once for each file, when the asset is first asked for.</summary>
    static abstract TSelf Load(AssetFile file);

    /// <summary>What stands in markup for an id that no file has; null if nothing can.</summary>
    static virtual TSelf? Missing(string id) => null;
}
