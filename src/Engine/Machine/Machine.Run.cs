using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Drovane.Engine;

public static partial class Machine
{
    private const int ExitWithErrors = 1;
    private const int ExitWithoutGraphics = 2;

    private static MainWindow? _window;
    private static bool _wishesToQuit;

    /// <summary>A program plays: no browser is opened, and quitting is left to whoever asks <see cref="TakeWishToQuit"/>.</summary>
    public static bool IsUnattended { get; set; }

    /// <summary>Opens the window and plays until it is closed. Returns the program's exit code: 1 if an error was logged.</summary>
    public static int Run(RunOptions options)
    {
        MainThread.Claim();
        if (options.Seed is { } seed)
            Rng.Source = new Random(seed);
        RunLog.IsWanted = options.ReportFile is not null;
        // A logout or a shutdown ends the program so, and what was played is to be kept as when the window is closed.
        using var end = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);
        Sdl.OutliveErrors();
        try
        {
            _window = new MainWindow(options);
            if (!Sdl.HasDisplay)
                return Refuse(options, Obstacle.NoDisplay, "no display");
            _window.Run();
        }
        catch (NoSuitableGraphicsDeviceException error)
        {
            return Refuse(options, Sdl.HasDisplay ? Obstacle.NoOpenGl : Obstacle.NoDisplay, error.Message);
        }
        finally
        {
            Screen.FinishSaving();
            Graphics.Close();
            _window?.Dispose();
            _window = null;
        }
        if (options.ReportFile is { } file)
            RunLog.Write(file);
        return Log.ErrorCount > 0 ? ExitWithErrors : 0;
    }

    private static int Refuse(RunOptions options, Obstacle obstacle, string detail)
    {
        var text = options.Explain?.Invoke(obstacle) ?? $"{obstacle}";
        Log.Error($"{text} ({detail})");
        if (options.IsWatched && obstacle != Obstacle.NoDisplay)
            Sdl.ShowError(options.Title, text);
        return ExitWithoutGraphics;
    }

    private static void Close(PosixSignalContext signal)
    {
        // Before the window is open there is nothing to keep, and perhaps nobody who would hear of it.
        signal.Cancel = Graphics.IsOpen;
        _window?.Exit();
    }

    /// <summary>Closes the window after this step. Without one nothing happens.</summary>
    public static void Quit()
    {
        _wishesToQuit = true;
        if (!IsUnattended)
            _window?.Exit();
    }

    /// <summary>Whether the game has tried to quit since this was last asked.</summary>
    public static bool TakeWishToQuit() => Interlocked.Exchange(ref _wishesToQuit, false);
}
