using System.Globalization;
using Drovane.DebugTools;
using Drovane.Foundation;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Ai;
using Drovane.Run.Combat;
using Drovane.Run.Hazards;
using Drovane.Run.Rooms;
using Drovane.Run.Weapons;
using Drovane.Screens.MainMenu;

namespace Drovane.Bench.Worlds;

/// <summary>One room as the bot lived through it. Health is a share of the hero's most.</summary>
internal sealed record PlayedRoom(int Number, string Layout)
{
    /// <summary>Until it was cleared, without the way to the door.</summary>
    public double Seconds { get; set; }

    /// <summary>From its last defeat until the hero stood at the door.</summary>
    public double WalkSeconds { get; set; }

    /// <summary>The longest time for which one of the staff stayed without a scratch.</summary>
    public double UnhurtSeconds { get; set; }

    /// <summary>Who that was, and where everybody stood at last.</summary>
    public string Unhurt { get; set; } = "";

    /// <summary>For how long the hero had nobody to shoot at although staff was there: in all, and at a stretch.</summary>
    public double SilentSeconds { get; set; }

    public double LongestSilence { get; set; }

    /// <summary>Who stood where, and did what, a second into the longest silence.</summary>
    public string Hidden { get; set; } = "";

    public double HealthLost { get; set; }

    public double HealthLeft { get; set; } = 1d;

    /// <summary>What was left of the staff's health at last, as a share of the most that was there at once.</summary>
    public double StaffLeft { get; set; }

    public bool Fainted => HealthLeft <= 0d;
}

/// <summary>A run from its first room to the menu.</summary>
internal sealed class PlayedRun
{
    private const int MostSecondsInARoom = 240;
    private const int TriedRoomNumber = 8;
    private const float EnoughHealth = 0.4f;
    private const double LongestWalk = 20d;
    private const float AtTheDoor = 2f;
    private const double NoticedSilence = 1d;

    private readonly Dictionary<DrovaneCharacter, (int Health, double Since)> _staff = [];
    private DrovaneLevelManager? _room;
    private double _enteredAt;
    private int _wave;
    private long _mostStaffHealth;
    private double _silence;
    private string _hidden = "";
    private Health? _health;
    private (string Source, int Health)? _hit;

    public int World { get; init; }

    public int HeroLevel { get; init; }

    /// <summary>The hero or the plate that is tried; empty in a usual run.</summary>
    public string Trick { get; init; } = "";

    public List<PlayedRoom> Rooms { get; init; } = [];

    /// <summary>The share of the hero's health that each source took.</summary>
    public Dictionary<string, double> Damage { get; init; } = [];

    /// <summary>The same of its heaviest single one.</summary>
    public Dictionary<string, double> LargestBlows { get; init; } = [];

    /// <summary>As a clock on the wall counts them.</summary>
    public double Minutes { get; set; }

    /// <summary>Nothing went on any more, a fault of the room or of the bot: who stood where.</summary>
    public string? Stuck { get; set; }

    /// <summary>Null where nobody asked: to measure takes a third of the time.</summary>
    public StepCost? Cost { get; init; }

    /// <summary>Only in a month.</summary>
    public Standing? After { get; set; }

    /// <summary>Only after the last valve.</summary>
    public Leisure? Leisure { get; set; }

    public bool IsWon => Stuck is null && !Rooms[^1].Fainted;

    /// <summary>Follows the run that has just been started.</summary>
    public static PlayedRun Follow(Headless world, StepCost? cost = null)
    {
        var run = new PlayedRun { World = S.PlayerModel.PlayedWorld, Cost = cost,
            HeroLevel = S.PlayerModel.CharactersModel.Get(S.PlayerModel.CurrentCharacter)!.Level };
        var start = Time.Real;
        world.Until(() => DrovaneLevelManager.Instance is not null);
        while (run.Stuck is null && !S.ViewManager.IsOpen<MainMenuView>())
        {
            run.Look();
            if (cost is null)
                world.Step();
            else
                cost.Step(world);
        }
        run.Minutes = (Time.Real - start) / 60d;
        return run;
    }

    /// <summary>Adds one room, with a hero who never faints and learns nothing else.</summary>
    public void TryRoom(Headless world, string layout, string heroId, IEnumerable<string> perks, double mostSeconds)
    {
        var model = S.PlayerModel.CoreGameModel!;
        S.PlayerModel.CharactersModel.AddCharacter(heroId)!.Level = HeroLevel;
        model.CurrentRoomNumber = TriedRoomNumber;
        model.InitPlayedCharacter(heroId);
        model.SetupCharacter();
        world.Await(TrickTour.Enter(layout, heroId, perks.Where(perk => perk != "")));
        for (var end = Time.Real + mostSeconds; Time.Real < end && DrovaneLevelManager.Instance is not { IsLevelCompleted: true };)
        {
            world.Step();
            Look();
            if (DrovaneLevelManager.Player?.Health is { } health && health.CurrentHealth < health.MaximumHealth * EnoughHealth)
                health.ResetHealthToMaxHealth();
            model.LevelModel.CanCollectRewardForLevels.Clear();
        }
        WalkOut(world, model);
    }

    // Not through the door: behind it the run would go on.
    private void WalkOut(Headless world, CoreGameModel model)
    {
        if (DrovaneLevelManager.Instance is not { IsLevelCompleted: true } || Scenes.First<IExit>() is not { } door)
            return;

        for (var end = Time.Real + LongestWalk; Time.Real < end && DrovaneLevelManager.Player is { } hero
            && Vector2.Distance(hero.Controller.Bottom, door.Position) > AtTheDoor;)
        {
            world.Step();
            Look();
            model.LevelModel.CanCollectRewardForLevels.Clear();
        }
    }

    private void Look()
    {
        if (DrovaneLevelManager.Instance is not { } room || DrovaneLevelManager.Player is not { Running: true, Health: { } health }
            || S.PlayerModel.CoreGameModel is not { } model)
            return;

        if (room != _room)
        {
            (_room, _enteredAt) = (room, Time.Real);
            _staff.Clear();
            _mostStaffHealth = 1;
            Rooms.Add(new(Rooms.Count, model.CurrentRoomLevel ?? ""));
        }
        if (room.DrovaneLevel is { IsEndlessWaves: true, CurrentWave: var wave } && wave != _wave)
            (_wave, _enteredAt) = (wave, Time.Real);
        if (health != _health)
        {
            _health = health;
            health.OnPreHit += by =>
            {
                CountHit();
                _hit = (NameOf(by), health.CurrentHealth);
            };
        }

        CountHit();
        var played = Rooms[^1];
        played.HealthLeft = Math.Max(0d, (double)health.CurrentHealth / health.MaximumHealth);
        // Nobody hurts staff while the guest is asked whether to get up again.
        if (!room.IsLevelCompleted && !played.Fainted)
        {
            played.Seconds += Time.Delta;
            _mostStaffHealth = Math.Max(_mostStaffHealth, room.EnemyHealth);
            played.StaffLeft = (double)room.EnemyHealth / _mostStaffHealth;
            WatchStaff(room, played);
            WatchGun(room, played);
        }
        else if (room is { IsLevelCompleted: true, TotalEnemiesKilled: > 0 })
            played.WalkSeconds += Time.Delta;
        if (Time.Real - _enteredAt > MostSecondsInARoom)
            Stuck = $"{played.Layout}: {Describe(room)}";
    }

    private void WatchStaff(DrovaneLevelManager room, PlayedRoom played)
    {
        foreach (var enemy in room.Enemies)
        {
            var health = enemy.Health?.CurrentHealth ?? 0;
            if (!_staff.TryGetValue(enemy, out var before) || health < before.Health)
                _staff[enemy] = before = (health, Time.Now);
            var seconds = Time.Now - before.Since;
            if (seconds <= played.UnhurtSeconds)
                continue;

            // Once a second is enough: texts for each step would be most of the work.
            if (Math.Floor(seconds) > Math.Floor(played.UnhurtSeconds))
                played.Unhurt = $"{Write(enemy)} of {Describe(room)}";
            played.UnhurtSeconds = seconds;
        }
    }

    private void WatchGun(DrovaneLevelManager room, PlayedRoom played)
    {
        if (room.SilentSeconds > 0f)
            played.SilentSeconds += Time.Delta;
        else if (_silence > played.LongestSilence)
            (played.LongestSilence, played.Hidden) = (_silence, _hidden);
        if (_silence <= NoticedSilence && room.SilentSeconds > NoticedSilence)
            _hidden = Describe(room);
        _silence = room.SilentSeconds;
    }

    private static string Describe(DrovaneLevelManager room) =>
        string.Join(' ', room.Enemies.Take(8).Prepend(DrovaneLevelManager.Player).Select(Write));

    private void CountHit()
    {
        if (_hit is var (source, before) && before - Math.Max(_health!.CurrentHealth, 0) is > 0 and var lost)
        {
            var share = (double)lost / _health.MaximumHealth;
            Damage[source] = Damage.GetValueOrDefault(source) + share;
            LargestBlows[source] = Math.Max(LargestBlows.GetValueOrDefault(source), share);
            Rooms[^1].HealthLost += share;
        }
        _hit = null;
    }

    private static string NameOf(SceneObject? by) =>
        (by?.GetAbove<DrovaneProjectile>()?.OwnerCharacter ?? by?.GetAbove<DrovaneCharacter>())?.Id is { Length: > 0 } id ? id
        : by?.GetAbove<LevelObjectDamageOnTouch>()?.LevelObjectId ?? by?.GetAbove<MarkedBlow>()?.Object.Name ?? by?.Name ?? "nobody";

    private static string Write(DrovaneCharacter? somebody) =>
        somebody is null
            ? ""
            : string.Create(CultureInfo.InvariantCulture,
                $"{somebody.Id} {somebody.Brain?.CurrentState?.Name} ({somebody.Position.X:0.0} {somebody.Position.Y:0.0})");
}
