using Drovane.App;
using Drovane.Autoplay;
using Drovane.DebugTools;
using Drovane.Desktop;
using Drovane.Foundation;
using Drovane.Services;

if (args is ["--help"])
{
    Console.WriteLine(CommandLine.Help);
    return 0;
}
var options = CommandLine.Parse(args, out var error);
if (options is null)
{
    Console.Error.WriteLine(error);
    Console.Error.WriteLine(CommandLine.Help);
    return CommandLine.WrongUse;
}

Log.Add(static (level, text) => Console.Error.WriteLine($"{level}: {text}"));
// A made-up player must not replace the real one.
var isMadeUp = (options.Preset ?? options.Wander ?? options.StartId) is not null || options.TestedRooms is not null || options.Autoplay;
using var scratch = options.DataFolder is null && isMadeUp ? new ScratchFolder() : null;
if (options.DataFolder is { } folder)
    Machine.DataFolder = folder;
if (options.Today is { } today)
    Time.Clock = new ShiftedClock(today);
ErrorFile.Open();
EmbeddedServer.Rehearse();
var code = options.Wander is { } wanderer
    ? WindowWalk.Run(options, wanderer)
    : Machine.Run(options.Run with { Start = () => Open(options).WrapErrors(), Explain = StartFailure.Explain });
// A room that hears of the end last has just noted how far it had come.
Maybe.PlayerModelManager?.Flush();
Maybe.PlayerPrefs?.Flush();
// Windows deletes no file that is still open, and the scratch folder holds some.
if (scratch is not null)
    GameLaunch.Close();
return code;

static Task Open(CommandLine options)
{
    if (options.Autoplay)
        Input.Source = new Bot();
    LevelEditorLoader.AskedRooms = options.TestedRooms ?? [];
    Warmup.Begin();
    var launch = new GameLaunch { Environment = options.Environment, StartId = options.StartId, ShowsSplash = true };
    return (launch with { Prepare = () => Prepare(options) }).RunAsync();
}

static void Prepare(CommandLine options)
{
    // In a folder that is used again, the player goes on from where he was.
    if (options.Preset is { } preset && !S.PlayerModel.TermsAccepted)
        Presets.Apply(preset);
    if (options.Autoplay)
        BotFigures.Begin();
}
