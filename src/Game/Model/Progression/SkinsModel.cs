namespace Drovane.Model.Progression;

/// <summary>Skins owned and worn, by wearer: a hero or a weapon.</summary>
public sealed partial class SkinsModel
{
    /// <summary>Shards of skins not owned yet. The key is wearer and skin, written together.</summary>
    public Dictionary<string, int> Shards { get; set; } = [];

    public Dictionary<string, List<string>> Skins { get; set; } = [];

    /// <summary>A wearer without an entry has its default look.</summary>
    public Dictionary<string, string> CurrentSkin { get; set; } = [];
}
