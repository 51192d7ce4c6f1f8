namespace Drovane.Foundation;

/// <summary>Keeps a second copy of the game out of the data folder. The system lets go of it however the program ends.</summary>
public sealed class DataFolderLock : IService
{
    private const string FileName = "game.lock";

    private readonly FileStream? _file;

    public DataFolderLock()
    {
        try
        {
            _file = new FileStream(Path.Combine(Machine.DataFolder, FileName), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException error) when (IsHeld(error))
        {
            IsHeldByAnother = true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Nothing can be overwritten in such a folder, and the first save tells the player.
            Log.Warning($"DataFolderLock: the folder can't be locked: {error.Message}");
        }
    }

    /// <summary>The game is running already. This copy must write nothing.</summary>
    public bool IsHeldByAnother { get; }

    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    public void Destroy() => _file?.Dispose();

    // Each system's own number for "somebody else has it".
    private static bool IsHeld(IOException error) =>
        (error.HResult & 0xFFFF) == (OperatingSystem.IsWindows() ? 32 : OperatingSystem.IsLinux() ? 11 : 35);
}
