namespace Drovane.DebugTools;

/// <summary>An empty data folder for as long as it lives.</summary>
public sealed class ScratchFolder : IDisposable
{
    private readonly string _before = Machine.DataFolder;
    private readonly string _folder = Directory.CreateTempSubdirectory("drovane-").FullName;

    public ScratchFolder() => Machine.DataFolder = _folder;

    public void Dispose()
    {
        Machine.DataFolder = _before;
        try
        {
            Directory.Delete(_folder, recursive: true);
        }
        catch (IOException error)
        {
            Log.Warning($"ScratchFolder: {_folder} stays, something still writes there: {error.Message}");
        }
    }
}
