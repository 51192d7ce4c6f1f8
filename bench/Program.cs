using Drovane.Bench;
using Drovane.Bench.Fights;
using Drovane.Bench.Wandering;
using Drovane.Bench.Worlds;

const int WrongUse = 64;
const string Help = """
    Without a word it measures all scenes; names of scenes, such as "stress perks", run only those. Other words:
      wander, fights                        tell what they take
      worlds, hour, month, tricks, rooms    play many times for tuning, as docs/tuning.md says
      mirror [WORD ...]                     names perks, skills and gear that do less for one side of the arena
      arrive, open, wardrobe, lists, arena  time the slowest steps of the fullest account
      reference                             lists every element of the markup with its attributes
      icon FOLDER                           writes the program's icon
    """;

if (args is ["wander", ..])
    return WanderCommand.Run(args[1..]);
if (args is ["reference"])
{
    Console.Write(Content.Reference());
    return 0;
}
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
if (args is ["month", ..])
    return MonthReport.Print(args[1..]);

BenchScene[] scenes =
[
    new StressScene(), new ShotsScene(), new TweenScene(), new AnimatorScene(), new MindScene(),
    new CopyScene(), new BindingScene(), new LayoutScene(), new ScreenScene(), new PerksScene(),
];

if (args.Except([TemplateScene.Name, .. scenes.Select(static scene => scene.Name)], StringComparer.OrdinalIgnoreCase).Any())
{
    Console.Error.WriteLine(Help);
    return WrongUse;
}
// Templates come first, before anything has read them.
if (IsAsked(TemplateScene.Name))
    TemplateScene.Print();
foreach (var scene in scenes)
    if (IsAsked(scene.Name))
        scene.Print();
return 0;

bool IsAsked(string name) => args.Length == 0 || args.Contains(name, StringComparer.OrdinalIgnoreCase);
