using System.Diagnostics;
using System.Text.Json;
using Drovane.App;
using Drovane.Autoplay;
using Drovane.Foundation;

namespace Drovane.Bench.Worlds;

/// <summary>What one new player did, from an empty data folder on.</summary>
internal sealed record Evening(int Seed, List<PlayedRun> Runs, List<string> Errors)
{
    private const string SeedVariable = "DROVANE_EVENING";

    private static readonly Dictionary<string, Func<Bot>> Players = new()
    {
        ["quick"] = () => new Bot(BotSkill.Quick),
        ["sensible"] = () => new Bot(BotSkill.Sensible),
        ["new"] = () => new Bot(BotSkill.New),
        ["still"] = () => new Bot { StandsStill = true },
    };

    /// <summary>One run, with a hero who has nothing but levels and the skills that cost nothing.</summary>
    public static IEnumerable<PlayedRun> PlayWorld(Headless world, int worldId, int heroLevel, string? heroId)
    {
        // As the window does: otherwise the steps would pay for the compiler.
        Warmup.CompileAll();
        S.PlayerModel.CurrentCharacter = heroId ?? S.PlayerModel.CurrentCharacter;
        var hero = S.PlayerModel.CharactersModel.AddCharacter(S.PlayerModel.CurrentCharacter)!;
        hero.Level = heroLevel;
        foreach (var skill in hero.SkillTreeModel!.GetSkills().Where(skill => skill.RingsCost == 0))
            hero.SkillTreeModel.Learn(skill.Level, skill.Index);
        world.Await(GameEntry.OpenAsync($"{worldId}"));
        yield return PlayedRun.Follow(world, new StepCost());
    }

    /// <summary>
    /// One process holds one game, so this program is started again for each evening. There it plays, and the result is null.
    /// </summary>
    public static List<Evening>? PlayMany(int count, string player, Func<Headless, int, IEnumerable<PlayedRun>> play,
        int firstSeed = 1)
    {
        if (!int.TryParse(Environment.GetEnvironmentVariable(SeedVariable), out var seed))
            return [.. Enumerable.Range(firstSeed, count).AsParallel().AsOrdered().Select(PlayInOwnProcess)];

        Console.WriteLine(JsonSerializer.Serialize(Play(seed, Players[player](), play)));
        return null;
    }

    private static Evening PlayInOwnProcess(int seed)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!,
            Environment.GetCommandLineArgs().Skip(1)) { RedirectStandardOutput = true };
        start.Environment[SeedVariable] = $"{seed}";
        using var process = Process.Start(start)!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0
            ? JsonSerializer.Deserialize<Evening>(output.TrimEnd().Split('\n')[^1])!
            : new(seed, [], [$"the game ended with code {process.ExitCode}"]);
    }

    private static Evening Play(int seed, Bot bot, Func<Headless, int, IEnumerable<PlayedRun>> play)
    {
        var folder = Machine.DataFolder = Directory.CreateTempSubdirectory("drovane-worlds").FullName;
        Machine.IsUnattended = true;
        using var world = new Headless(seed);
        var runs = new List<PlayedRun>();
        try
        {
            Input.Source = bot;
            world.Await(GameStart.RunAsync());
            runs.AddRange(play(world, seed));
            return new(seed, runs, [.. world.Errors.Distinct()]);
        }
        catch (TimeoutException)
        {
            return new(seed, runs, [$"no further run began; {Maybe.ViewManager?.GetTopView()?.ViewName} was open", .. world.Errors.Distinct()]);
        }
        finally
        {
            S.PlayerModelManager.Flush();
            Directory.Delete(folder, recursive: true);
        }
    }
}
