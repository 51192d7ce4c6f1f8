namespace Drovane.DebugTools;

/// <summary>An empty data folder for as long as it lives.</summary>
public sealed class ScratchFolder : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    private readonly string _before = Machine.DataFolder;
    private readonly string _folder = Directory.CreateTempSubdirectory("drovane-").FullName;

    public ScratchFolder() => Machine.DataFolder = _folder;

    public void Dispose()
    {
        Machine.DataFolder = _before;
        // On Windows a scanner may hold a new file for a moment.
        if (!SpinWait.SpinUntil(TryDelete, Patience))
            Log.Warning($"ScratchFolder: {_folder} stays, something still writes there");
    }

    private bool TryDelete()
    {
        try
        {
            Directory.Delete(_folder, recursive: true);
            return true;
        }
        catch (DirectoryNotFoundException)
        {
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
