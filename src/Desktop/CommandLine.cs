using System.Globalization;
using System.Numerics;
using Drovane.DebugTools;
using Drovane.Foundation;

namespace Drovane.Desktop;

/// <summary>What the program was started with. Players need none of it.</summary>
internal sealed record CommandLine
{
    public const int WrongUse = 64;

    public const string Help = """
        --data FOLDER         keeps all files there
        --seed N              makes chance repeatable
        --preset NAME         starts as a player who has come that far, such as "World 8"; never in the player's own folder
        --today DATE          starts the clocks on that day, or at that moment in UTC
        --environment NAME    runs against that environment; "develop" has the debug tools
        --autoplay            lets the game play itself
        --wander PRESET       lets the wanderer press everything, as that player or a "new" one; --shots gets each view once
        --days N              of ten minutes each that he plays, 1 if not given
        --aim ID,ID           screens or worlds to which he is taken from the lobby
        --start ID            begins a run in that world or event at once, or shows the screen of that name
        --level-test ROOMS    plays these rooms round and round; "scene" for those of the set-up that --start names
        --exit-after SECONDS  closes the window by itself
        --shots FOLDER        saves pictures there
        --shot-every SECONDS  time between two pictures, 5 if not given
        --report FILE         writes the figures of the run at its end
        --size WIDTHxHEIGHT   size of the window in pixels
        """;

    public required RunOptions Run { get; init; }
    public string? DataFolder { get; private set; }
    public string[]? TestedRooms { get; private set; }
    public string? Preset { get; private set; }
    public DateTime? Today { get; private set; }
    public string? Environment { get; private set; }
    public string? Wander { get; private set; }
    public int Days { get; private set; } = 1;
    public string[] Aims { get; private set; } = [];
    public bool Autoplay { get; private set; }
    public string? StartId { get; private set; }

    /// <summary>Null if an option is unknown or its value is wrong; the error says which.</summary>
    public static CommandLine? Parse(string[] args, out string error)
    {
        error = "";
        var options = new CommandLine { Run = new RunOptions { Title = "The Grand Simmer", Start = static () => { } } };
        for (var i = 0; i < args.Length; i++)
        {
            var name = args[i];
            if (name == "--autoplay")
            {
                options.Autoplay = true;
                continue;
            }
            if (!IsKnown(name))
            {
                error = $"There is no option '{name}'.";
                return null;
            }
            if (i + 1 == args.Length || options.With(name, args[++i]) is not { } changed)
            {
                error = $"The option '{name}' needs another value.";
                return null;
            }
            options = changed;
        }
        return options;
    }

    private static bool IsKnown(string name) => Help.Split('\n').Any(line => line.StartsWith(name + " ", StringComparison.Ordinal));

    private CommandLine? With(string name, string value) => name switch
    {
        "--data" when value != "" => this with { DataFolder = value },
        "--level-test" => this with
        {
            TestedRooms = value == "scene" ? [] : value.Split(','), StartId = StartId ?? "LevelTest",
                Environment = Environment ?? "develop",
        },
        "--preset" when Presets.Has(value) => this with { Preset = value },
        "--today" when StartDay.Parse(value) is { } today => this with { Today = today },
        "--environment" when IsEnvironment(value) => this with { Environment = value },
        "--wander" when Presets.Has(value) => this with { Wander = value },
        "--days" when Positive(value) is >= 1d and var days => this with { Days = (int)days },
        "--aim" => this with { Aims = value.Split(',') },
        "--start" => this with { StartId = value },
        "--shots" => this with { Run = Run with { ShotsFolder = value } },
        "--report" => this with { Run = Run with { ReportFile = value } },
        "--seed" when int.TryParse(value, CultureInfo.InvariantCulture, out var seed) => this with { Run = Run with { Seed = seed } },
        "--exit-after" when Positive(value) is { } seconds => this with { Run = Run with { ExitAfter = seconds } },
        "--shot-every" when Positive(value) is { } seconds => this with { Run = Run with { ShotEvery = seconds } },
        "--size" when value.Split('x') is [var width, var height] && Positive(width) is { } w && Positive(height) is { } h =>
            this with { Run = Run with { Size = new Vector2((float)w, (float)h) } },
        _ => null,
    };

    private static bool IsEnvironment(string name) =>
        new EnvironmentConfigurationManager().Configurations.Configurations.Exists(environment => environment.Name == name);

    private static double? Positive(string value) =>
        double.TryParse(value, CultureInfo.InvariantCulture, out var number) && number > 0d ? number : null;
}
