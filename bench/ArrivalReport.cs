using System.Globalization;
using System.Runtime;
using Drovane.App;
using Drovane.Autoplay;
using Drovane.DebugTools;
using Drovane.Foundation;
using Drovane.Screens.MainMenu;

namespace Drovane.Bench;

/// <summary>Comes to the lobby with the fullest account, and prints each step that the player may feel there.</summary>
internal static class ArrivalReport
{
    private const double NoticeableMs = 5d;
    private const double SecondsToWatch = 8d;
    private const int PiecesOfAKind = 20;

    public static void Print()
    {
        Warmup.CompileAll();
        PoolWork.IsInline = false;
        using var game = new HeadlessGame(seed: 1, StartDay.Usual);
        var launch = new GameLaunch { Prepare = FillAccount }.RunAsync();
        double? arrival = null;
        while (Time.Real < (arrival ?? double.MaxValue) + SecondsToWatch)
        {
            var (start, compiled) = (WorkClock.Ms, JitInfo.GetCompiledMethodCount(currentThread: true));
            game.World.Step();
            var ms = WorkClock.Ms - start;
            if (arrival is null && Maybe.ViewManager?.IsOpen<MainMenuView>() == true)
                arrival = Time.Real;
            if (arrival is { } second && ms > NoticeableMs)
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                    $$"""{"second":{{Time.Real - second:0.00}},"stepMs":{{ms:0.#}},"kB":{{Perf.StepBytes / 1000}}"""
                    + $$""","compiled":{{JitInfo.GetCompiledMethodCount(currentThread: true) - compiled}}}"""));
            // The server answers in its own time.
            SpinWait.SpinUntil(static () => false, millisecondsTimeout: 1);
        }
        launch.GetAwaiter().GetResult();
    }

    private static void FillAccount()
    {
        Presets.Apply("Maxed Out");
        foreach (var row in S.GameData.Equipments)
            S.PlayerModel.EquipmentModel.AddItem(row.Id, PiecesOfAKind, rarity: 0);
        S.PlayerModelManager.Save();
        S.PlayerModelManager.Flush();
    }
}
