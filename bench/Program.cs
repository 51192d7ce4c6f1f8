using Drovane.Bench;
using Drovane.Bench.Fights;
using Drovane.Bench.Wandering;
using Drovane.Bench.Worlds;

if (args is ["wander", ..])
    return WanderCommand.Run(args[1..]);
if (args is ["worlds", ..])
{
    WorldReport.PrintWorld(args[1..]);
    return 0;
}
if (args is ["fights", ..])
    return FightCommand.Run(args[1..]);
if (args is ["icon", var folder])
{
    IconFiles.Write(folder);
    return 0;
}
if (args is ["mirror", ..])
    return MirrorCommand.Run(args[1..]);
if (args is ["arrive"])
{
    ArrivalReport.Print();
    return 0;
}
if (args is ["open"])
{
    OpeningReport.Print();
    return 0;
}
if (args is ["wardrobe"])
{
    WardrobeReport.Print();
    return 0;
}
if (args is ["lists"])
{
    LongListReport.Print();
    return 0;
}
if (args is ["tricks", ..])
{
    WorldReport.PrintTricks(args[1..]);
    return 0;
}
if (args is ["rooms", ..])
{
    WorldReport.PrintRoomTimes(args[1..]);
    return 0;
}
if (args is ["arena"])
{
    ArenaReport.Print();
    return 0;
}
if (args is ["hour", ..])
{
    WorldReport.PrintHour(args[1..]);
    return 0;
}
if (args is ["month", _, _, _, ..])
{
    MonthReport.Print(args[1..]);
    return 0;
}

BenchScene[] scenes =
[
    new StressScene(), new ShotsScene(), new TweenScene(), new AnimatorScene(), new MindScene(),
    new CopyScene(), new BindingScene(), new LayoutScene(), new ScreenScene(), new PerksScene(),
];

// Names of scenes run only those. Templates come first, before anything has read them.
if (IsAsked(TemplateScene.Name))
    TemplateScene.Print();
foreach (var scene in scenes)
    if (IsAsked(scene.Name))
        scene.Print();
return 0;

bool IsAsked(string name) => args.Length == 0 || args.Contains(name, StringComparer.OrdinalIgnoreCase);
