using System.Text.Json;
using Drovane.App;
using Drovane.Autoplay;
using Drovane.Foundation;
using Drovane.Model.Progression;

namespace Drovane.Bench.Worlds;

/// <summary>What one new player did, from an empty data folder on.</summary>
internal sealed record Evening(int Seed, List<PlayedRun> Runs, List<string> Errors)
{
    private static readonly Dictionary<string, Func<Bot>> Players = new()
    {
        ["quick"] = () => new Bot(BotSkill.Quick),
        ["sensible"] = () => new Bot(BotSkill.Sensible),
        ["new"] = () => new Bot(BotSkill.New),
        ["still"] = () => new Bot { StandsStill = true },
        ["hopping"] = () => new Bot { SecondsOfHopping = 0.5d },
        ["blind"] = () => new Bot { SecondsOfHopping = 2d },
    };

    /// <summary>One run, with a hero who has nothing but levels and the skills that cost nothing.</summary>
    public static IEnumerable<PlayedRun> PlayWorld(Headless world, int worldId, int heroLevel, string? heroId, string? nozzle)
    {
        // As the window does: otherwise the steps would pay for the compiler.
        Warmup.CompileAll();
        S.PlayerModel.CurrentCharacter = heroId ?? S.PlayerModel.CurrentCharacter;
        var hero = S.PlayerModel.CharactersModel.AddCharacter(S.PlayerModel.CurrentCharacter)!;
        hero.Level = heroLevel;
        foreach (var skill in hero.SkillTreeModel!.GetSkills().Where(skill => skill.RingsCost == 0))
            hero.SkillTreeModel.Learn(skill.Level, skill.Index);
        ScrewOn(nozzle);
        world.Await(GameEntry.OpenAsync($"{worldId}"));
        yield return PlayedRun.Follow(world, new StepCost());
    }

    /// <summary>Onto the hero's gun; without one he keeps what he has.</summary>
    public static void ScrewOn(string? nozzle)
    {
        var equipment = S.PlayerModel.EquipmentModel;
        if (nozzle is not null)
            equipment.Equip(equipment.AddEquipment(nozzle, 0), equipment.FindTargetSlotIndex(EquipmentType.Weapon));
    }

    /// <summary>Each evening in a process of its own. There it plays, and the result is null.</summary>
    /// <param name="prepare">Called before the game starts.</param>
    public static List<Evening>? PlayMany(int count, string player, Func<Headless, int, IEnumerable<PlayedRun>> play,
        int firstSeed = 1, Action<Headless, int>? prepare = null)
    {
        if (OwnProcess.Part is not { } seed)
            return [.. Enumerable.Range(firstSeed, count).AsParallel().AsOrdered().Select(PlayInOwnProcess)];

        Console.WriteLine(JsonSerializer.Serialize(Play(seed, Players[player](), play, prepare)));
        return null;
    }

    private static Evening PlayInOwnProcess(int seed)
    {
        var (code, output) = OwnProcess.Run(seed, readsOutput: true);
        return code == 0 ? JsonSerializer.Deserialize<Evening>(output.Split('\n')[^1])!
            : new(seed, [], [$"the game ended with code {code}"]);
    }

    private static Evening Play(int seed, Bot bot, Func<Headless, int, IEnumerable<PlayedRun>> play, Action<Headless, int>? prepare)
    {
        var folder = Machine.DataFolder = Directory.CreateTempSubdirectory("drovane-worlds").FullName;
        Machine.IsUnattended = true;
        using var world = new Headless(seed);
        var runs = new List<PlayedRun>();
        try
        {
            Input.Source = bot;
            prepare?.Invoke(world, seed);
            world.Await(GameStart.RunAsync());
            runs.AddRange(play(world, seed));
            return new(seed, runs, [.. world.Errors.Distinct()]);
        }
        catch (TimeoutException)
        {
            var top = Maybe.ViewManager?.GetTopView()?.ViewName;
            return new(seed, runs, [$"no further run began; {top} was open", .. world.Errors.Distinct()]);
        }
        finally
        {
            S.PlayerModelManager.Flush();
            Directory.Delete(folder, recursive: true);
        }
    }
}
