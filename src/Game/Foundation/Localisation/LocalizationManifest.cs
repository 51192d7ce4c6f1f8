namespace Drovane.Foundation;

/// <summary>The language files on the server, as three lists whose entries belong together.</summary>
public sealed class LocalizationManifest
{
    /// <summary>Changes with the content of the file.</summary>
    public string[]? Hashes { get; set; }

    public string[]? Urls { get; set; }

    public string[]? Languages { get; set; }
}
