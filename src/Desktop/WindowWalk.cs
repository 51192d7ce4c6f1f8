using Drovane.App;
using Drovane.Autoplay;
using Drovane.DebugTools;

namespace Drovane.Desktop;

/// <summary>The wanderer in the window, as fast as it can be drawn.</summary>
internal static class WindowWalk
{
    private const int StepsPerPicture = 12;

    /// <summary>The program's exit code.</summary>
    public static int Run(CommandLine options, string preset)
    {
        var plan = new WanderPlan
        {
            Preset = preset,
            Seed = options.Run.Seed ?? 1,
            Days = options.Days,
            Environment = options.Environment,
            Aims = options.Aims,
            ShotsFolder = options.Run.ShotsFolder,
        };
        var clock = new ManualClock(options.Today ?? StartDay.Usual);
        Time.Clock = clock;
        Warmup.CompileAll();
        Walk? walk = null;
        var code = Machine.Run(options.Run with
        {
            Seed = plan.Seed,
            ShotsFolder = null,
            StepsPerPicture = StepsPerPicture,
            Start = () => walk = new Walk(plan, clock),
            AfterStep = wasDrawn => AfterStep(walk!, clock, wasDrawn),
        });
        using (walk)
            Console.WriteLine(walk?.Report);
        return walk is { Report.HasFailed: true } ? 1 : code;
    }

    private static void AfterStep(Walk walk, ManualClock clock, bool wasDrawn)
    {
        // He finds that switch too, but the pictures are to be alike.
        Screen.Fullscreen = false;
        clock.Advance(Time.Step);
        walk.AfterStep(wasDrawn);
        if (!walk.IsOver)
            return;

        Machine.IsUnattended = false;
        Machine.Quit();
    }
}
