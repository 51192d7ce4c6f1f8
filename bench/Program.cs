using Drovane.Bench;
using Drovane.Bench.Worlds;

if (args is ["worlds", ..])
{
    WorldReport.Print(args[1..]);
    return;
}

// Names of scenes run only those.
foreach (var scene in new BenchScene[] { new StressScene(), new ShotsScene(), new TweenScene(), new AnimatorScene(), new MindScene(), new ScreenScene() })
    if (args.Length == 0 || args.Contains(scene.Name, StringComparer.OrdinalIgnoreCase))
        scene.Print();
