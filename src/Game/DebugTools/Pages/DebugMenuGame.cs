/*
 * Reloads or wipes the game, empties its download folders, and shifts the times it reads. Reloads
 * go through S.ReloadManager and do not happen when there is none. The crash test takes two steps:
 * a step number is stored first, and ReloadWithCrash then passes it to the loader.
 */
using Drovane.App;
using Drovane.Data;
using Drovane.Model.Versions;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>The game as a whole: its save, its start-up and its clocks.</summary>
public static class DebugMenuGame
{
    /// <summary>
    /// Only remembered here; it has no effect until ReloadWithCrash is run.
    /// </summary>
    [DebugMenu("Test/Reload With Error/Step To Crash", 1, 50, 100, 200, 300, 400, 500, 700)]
    public static int ForceCrashAtStartupStep { get; set; }

    [DebugMenu("Test/Reload With Error/Reload With Crash")]
    public static void ReloadWithCrash()
    {
        // Set before the reload begins, so that the loader finds it during the new start-up.
        GameTemplateLoader.ForceCrashAtStep = ForceCrashAtStartupStep;
        S.ReloadManager?.ReloadGame();
    }

    /// <summary>
    /// The wipe is handed to ReloadGame as a callback, so without a reload manager nothing is
    /// erased. Save follows DeleteAll to write the emptied preferences out.
    /// </summary>
    [DebugMenu("Game/Reset Player", AutoClose = true)]
    public static void ResetPlayer() => S.ReloadManager?.ReloadGame(static () =>
    {
        S.PlayerModelManager.Reset();
        S.PlayerPrefs.DeleteAll();
        S.PlayerPrefs.Save();
    });

    [DebugMenu("Game/Reload", AutoClose = true)]
    public static void Reload()
    {
        S.PauseService?.GoToPause();
        S.ReloadManager?.ReloadGame();
    }

    [DebugMenu("Game/Log")]
    public static string ReadLog() => RecentLog.Read();

    [DebugMenu("Game/Clear bundle cache")]
    public static void ClearBundleCache()
    {
        // Folders that do not exist are filtered out because Directory.GetFiles throws on them.
        // Only files directly inside are listed, not those in subfolders.
        string[] folders = [PartitionedGameDataLoader<GameData>.PartFolderName, DownloadableAssetsService.FolderName];
        var files = folders.Select(name => Path.Combine(Machine.DataFolder,
            name)).Where(Directory.Exists).SelectMany(Directory.GetFiles).ToList();
        // The paths were put in a list beforehand so that the same files can be looked up again
        // after deletion. The log says True when none is left, also when there were none to begin
        // with.
        files.ForEach(SafeFile.Delete);
        S.Log.Info($"Clear cache: {!files.Exists(File.Exists)}");
    }

    [DebugMenu("Game/Enable Alternate diff.", AutoClose = true)]
    public static void EnableAlternateDifficulty()
    {
        // Each use moves the start back another seven days, so two uses make fourteen. The
        // disabling entry sets it to the present instead of adding the days back.
        Player.CurrentWorldStartTime = Player.CurrentWorldStartTime.AddDays(-7);
        S.Log.Info($"Current world start time is now {Player.CurrentWorldStartTime:u}");
    }

    [DebugMenu("Game/Disable Alternate diff.", AutoClose = true)]
    public static void DisableAlternateDifficulty() => Player.CurrentWorldStartTime = Time.Clock.UtcNow;

    [DebugMenu("LiveOps/See liveops.json")]
    public static string? SeeLiveOps() =>
        Maybe.GameDataLoader is GameDataLoaderBase<GameData> loader ? loader.LiveOpsGameDataJson : "No GameDataLoader";

    [DebugMenu("Test/Migration/2.6", AutoClose = true)]
    public static void Migration() => Migrations.MigrateFrom2_5_0_to_2_6_0();

    /// <summary>
    /// The exception is formatted into the message and never thrown, so the log carries no stack
    /// trace.
    /// </summary>
    [DebugMenu("Test/Log an exception")]
    public static void LogException() => S.Log.Error($"DebugMenuGame: {new InvalidOperationException("Test exception")}");

    [DebugMenu("Test/Time/Wall clock", AutoClose = true)]
    public static void ToggleWallClock() => WallClock.Toggle();

    /// <summary>
    /// The long factor keeps the product out of int range trouble: 30,000 days are 2,592,000,000
    /// seconds, more than an int can hold.
    /// </summary>
    [DebugMenu("Test/Time/Days forward", AutoClose = true)]
    public static void DaysForward(int days) => ModelTimeHelpers.DebugAddTimeOffset(days * 86_400L);

    [DebugMenu("Test/Time/Hours forward", AutoClose = true)]
    public static void HoursForward(int hours) => ModelTimeHelpers.DebugAddTimeOffset(hours * 3600L);

    /// <summary>
    /// The attribute fixes the seconds and their sign, and the amount is supplied on running: three
    /// hours backward is -3,600 * 3 = -10,800.
    /// </summary>
    [DebugMenu("Test/Time/Hours backward", -3600, AutoClose = true)]
    [DebugMenu("Test/Time/Minutes forward", 60, AutoClose = true)]
    [DebugMenu("Test/Time/Minutes backward", -60, AutoClose = true)]
    [DebugMenu("Test/Time/Seconds forward", 1, AutoClose = true)]
    [DebugMenu("Test/Time/Seconds backward", -1, AutoClose = true)]
    public static void MoveTimeOfDay(long secondsEach, int amount) => S.TimeService.DebugAddTimeOffset(secondsEach * amount);
}
