namespace Drovane.Data;

/// <summary>The variants of the game data that players may get. One index stands for the same variant in all three lists.</summary>
public sealed class GameDataManifest
{
    /// <summary>Changes whenever the document does.</summary>
    public string[] Hashes { get; set; } = [];

    public string[] Urls { get; set; } = [];

    public string[] Ids { get; set; } = [];

    internal bool IsValid => Hashes.Length > 0 && Urls.Length > 0 && Ids.Length > 0;
}
