using Drovane.Bench;
using Drovane.Bench.Worlds;

if (args is ["worlds", ..])
{
    WorldReport.PrintWorld(args[1..]);
    return;
}
if (args is ["hour", ..])
{
    WorldReport.PrintHour(args[1..]);
    return;
}

BenchScene[] scenes =
[
    new StressScene(), new ShotsScene(), new TweenScene(), new AnimatorScene(), new MindScene(),
    new CopyScene(), new BindingScene(), new LayoutScene(), new ScreenScene(),
];

// Names of scenes run only those. Templates come first, before anything has read them.
if (IsAsked(TemplateScene.Name))
    TemplateScene.Print();
foreach (var scene in scenes)
    if (IsAsked(scene.Name))
        scene.Print();

bool IsAsked(string name) => args.Length == 0 || args.Contains(name, StringComparer.OrdinalIgnoreCase);
