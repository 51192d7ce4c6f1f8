using System.Globalization;
using System.Runtime;
using Drovane.App;
using Drovane.Autoplay;
using Drovane.DebugTools;
using Drovane.Foundation;
using Drovane.Screens.MainMenu;

namespace Drovane.Bench;

/// <summary>
/// Opens every way out of the lobby twice with the fullest account, and prints the slowest step of each opening, and how many methods
/// the first one had to have compiled.
/// </summary>
internal static class OpeningReport
{
    private const int StepsOfAnOpening = 40;

    public static void Print()
    {
        Warmup.CompileAll();
        using var game = new HeadlessGame(seed: 1, StartDay.Usual);
        game.World.Await(new GameLaunch { Prepare = static () => Presets.Apply("Maxed Out") }.RunAsync());
        game.World.Run(10);
        foreach (var way in LobbyEntries.All.Concat(LobbyLeaflets.All).Concat(LobbyDesk.All).Append(LobbyDoors.Wing)
            .Where(way => way.IsOpen))
        {
            var before = JitInfo.GetCompiledMethodCount(currentThread: true);
            var first = SlowestStep(game.World, way);
            var compiled = JitInfo.GetCompiledMethodCount(currentThread: true) - before;
            var again = SlowestStep(game.World, way);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $$"""{"way":"{{way.Id}}","firstMs":{{first:0.#}},"againMs":{{again:0.#}},"compiled":{{compiled}}}"""));
        }
    }

    private static double SlowestStep(Headless world, LobbyWay way)
    {
        for (var i = 0; i < StepsOfAnOpening && S.ViewManager.GetTopView() is { } top and not MainMenuView; i++)
        {
            top.ForceClose();
            world.Run(1);
        }

        var slowest = 0d;
        for (var step = 0; step < StepsOfAnOpening; step++)
        {
            var start = WorkClock.Ms;
            if (step == 0)
                way.Open!();
            world.Step();
            slowest = Math.Max(slowest, WorkClock.Ms - start);
        }

        return slowest;
    }
}
