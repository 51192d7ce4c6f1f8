using System.Text;

namespace Drovane.Foundation;

/// <summary>Writes the game's own files. A full disk or a locked folder costs the new content, never the old.</summary>
public sealed class DiskService : IService
{
    public bool ServiceReady => true;

    public bool DestroyOnReload => false;

    /// <summary>Called when a write finds the disk full, on the thread that wrote.</summary>
    public Action? DiskFullCallback { get; set; }

    /// <summary>The same when a write fails for another reason, such as a folder without write rights.</summary>
    public Action? WriteRefusedCallback { get; set; }

    /// <summary>True once the data is on the disk. False when it couldn't be written; the file is then unchanged.</summary>
    public bool WriteAllBytes(string path, ReadOnlySpan<byte> data)
    {
        try
        {
            SafeFile.Write(path, data);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"DiskService: '{path}' can't be written", error);
            (IsDiskFull(error) ? DiskFullCallback : WriteRefusedCallback)?.Invoke();
            return false;
        }
    }

    public bool WriteAllText(string path, string text) => WriteAllBytes(path, Encoding.UTF8.GetBytes(text));

    // The system's own number for "no space left": Windows wraps it, the others pass it on.
    private static bool IsDiskFull(Exception error) => (error.HResult & 0xFFFF) == (OperatingSystem.IsWindows() ? 112 : 28);
}
