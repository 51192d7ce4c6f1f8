namespace Drovane.Foundation;

/// <summary>Keeps every error in a file, so that players can send us what went wrong.</summary>
public static class ErrorFile
{
    private const string FileName = "errors.log";
    private const string PreviousFileName = "errors.old.log";
    private const long LargestSize = 1 << 20;

    private static bool _isLost;

    /// <summary>Support needs to know more than what went wrong.</summary>
    public static bool KeepsAll { get; set; }

    /// <summary>Keeps errors from now on, also the one that ends the program.</summary>
    public static void Open()
    {
        Log.Add(Write);
        AppDomain.CurrentDomain.UnhandledException += static (_, e) => Log.Error("The game ended", (Exception)e.ExceptionObject);
    }

    internal static void Write(Engine.LogLevel level, string text)
    {
        if (_isLost || (level != Engine.LogLevel.Error && !KeepsAll))
            return;

        try
        {
            var file = new FileInfo(Path.Combine(Directory.CreateDirectory(Machine.DataFolder).FullName, FileName));
            if (file is { Exists: true, Length: > LargestSize })
                File.Move(file.FullName, Path.Combine(Machine.DataFolder, PreviousFileName), overwrite: true);
            File.AppendAllText(file.FullName, $"{Time.Clock.UtcNow:u} {Machine.Version} {text}\n");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The disk may be what went wrong. Logging that here would never end, and the console has every text.
            _isLost = true;
        }
    }
}
