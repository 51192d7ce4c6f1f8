using System.Diagnostics;
using System.Globalization;

namespace Drovane.Bench;

/// <summary>One process holds one game, so this program is started again, with the same words, for each part of a long work.</summary>
internal static class OwnProcess
{
    private const string Variable = "DROVANE_PART";

    /// <summary>What this process is to do. Null in the one that gathers the results.</summary>
    public static int? Part =>
        int.TryParse(Environment.GetEnvironmentVariable(Variable), CultureInfo.InvariantCulture, out var part) ? part : null;

    /// <summary>Returns when it has ended. Its output is empty where it goes to the screen.</summary>
    public static (int ExitCode, string Output) Run(int part, bool readsOutput = false)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, Environment.GetCommandLineArgs().Skip(1))
        {
            RedirectStandardOutput = readsOutput,
        };
        start.Environment[Variable] = $"{part}";
        using var process = Process.Start(start)!;
        var output = readsOutput ? process.StandardOutput.ReadToEnd().TrimEnd() : "";
        process.WaitForExit();
        return (process.ExitCode, output);
    }
}
