using System.Globalization;
using System.Text.Json;
using Drovane.App;
using Drovane.Autoplay;
using Drovane.Foundation;
using Drovane.Run;
using Drovane.Run.Combat;
using Drovane.Run.Hazards;
using Drovane.Run.Weapons;
using Drovane.Screens.Start;

namespace Drovane.Bench.Worlds;

/// <summary>One room as the bot lived through it.</summary>
internal sealed record PlayedRoom(int Number, string Layout, double Seconds, double HealthLeft, bool Fainted);

/// <summary>A run of a new player, from an empty data folder to the menu.</summary>
internal sealed class PlayedRun
{
    private const int MostSeconds = 1800;

    public int Seed { get; init; }

    public List<PlayedRoom> Rooms { get; init; } = [];

    /// <summary>Health lost to each source.</summary>
    public Dictionary<string, int> Damage { get; init; } = [];

    /// <summary>The last room was won.</summary>
    public bool IsWon { get; set; }

    /// <summary>Nothing went on any more, a fault of the room or of the bot: who stood where.</summary>
    public string? Stuck { get; set; }

    public List<string> Errors { get; init; } = [];

    public static PlayedRun? Read(string line) => line.StartsWith('{') ? JsonSerializer.Deserialize<PlayedRun>(line) : null;

    public string Write() => JsonSerializer.Serialize(this);

    public static PlayedRun Play(int worldId, int seed, Bot bot, int heroLevel)
    {
        var folder = Directory.CreateTempSubdirectory("drovane-worlds").FullName;
        Machine.DataFolder = folder;
        using var world = new Headless(seed);
        var run = new PlayedRun { Seed = seed };
        try
        {
            Input.Source = bot;
            world.Await(GameStart.RunAsync());
            S.PlayerModel.CharactersModel.Get(S.PlayerModel.CurrentCharacter)!.Level = heroLevel;
            world.Await(GameEntry.OpenAsync($"{worldId}"));
            run.Follow(world);
            run.Errors.AddRange(world.Errors.Distinct());
            return run;
        }
        finally
        {
            S.PlayerModelManager.Flush();
            Directory.Delete(folder, recursive: true);
        }
    }

    private void Follow(Headless world)
    {
        var watch = new HeroWatch(Damage);
        var (number, layout, since) = (-1, "", 0d);
        while (Time.Now < MostSeconds)
        {
            world.Step();
            var isOver = S.ViewManager.IsOpen<StartView>();
            var now = S.PlayerModel.CoreGameModel;
            if (isOver || now is not null && now.CurrentRoomNumber != number)
            {
                if (number > 0)
                    Rooms.Add(new(number, layout, Time.Now - since, watch.HealthShare, watch.HasFainted));
                (number, since) = (now?.CurrentRoomNumber ?? -1, Time.Now);
            }
            if (isOver)
            {
                IsWon = !watch.HasFainted;
                return;
            }
            layout = now?.CurrentRoomLevel ?? layout;
            watch.Look();
        }
        Stuck = $"{layout} hero {Write(DrovaneLevelManager.Player)} {string.Join(' ', DrovaneLevelManager.Instance?.Enemies.Take(8).Select(Write) ?? [])}";
        Rooms.Add(new(number, layout, Time.Now - since, watch.HealthShare, Fainted: false));
    }

    private static string Write(DrovaneCharacter? somebody) =>
        somebody is null ? "" : string.Create(CultureInfo.InvariantCulture, $"{somebody.Id} ({somebody.Position.X:0.0} {somebody.Position.Y:0.0})");

    /// <summary>Notes who takes health from the hero, whichever room it is in.</summary>
    private sealed class HeroWatch(Dictionary<string, int> damage)
    {
        private Health? _health;
        private string _source = "";
        private int _before;

        public double HealthShare { get; private set; }

        public bool HasFainted { get; private set; }

        public void Look()
        {
            if (DrovaneLevelManager.Player?.Health is not { } health)
                return;

            if (health != _health)
            {
                _health = health;
                _before = health.CurrentHealth;
                health.OnPreHit += by => _source = by is null ? "?" : NameOf(by);
            }
            // A hero enters a room with the health of its template, before its own is known.
            if (health.CurrentHealth < _before && _source != "")
                damage[_source] = damage.GetValueOrDefault(_source) + _before - Math.Max(health.CurrentHealth, 0);
            _before = health.CurrentHealth;
            HealthShare = Math.Max(0d, _before / (double)Math.Max(1, health.MaximumHealth));
            HasFainted = _before <= 0;
        }

        private static string NameOf(SceneObject by) =>
            (by.GetAbove<DrovaneProjectile>()?.OwnerCharacter ?? by.GetAbove<DrovaneCharacter>())?.Id is { Length: > 0 } id ? id
            : by.GetAbove<LevelObjectDamageOnTouch>()?.LevelObjectId ?? by.Name;
    }
}
