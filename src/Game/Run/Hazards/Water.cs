using Drovane.Run.Combat;

namespace Drovane.Run.Hazards;

/// <summary>Water up to the height of its object. Whoever is in it sinks slowly, and shots crawl.</summary>
public sealed class Water : Component
{
    // Faster than anybody falls, so that a dive ends softly rather than on a plate.
    private const float Drag = 130f;

    private static Water? _here;

    private bool _heroIsIn;

    [Authored("The most that anybody sinks, in units a second.")] public float SinkSpeed { get; init; } = 5f;

    [Authored("How fast shots are in it, as a share.")] public float PaceOfShots { get; init; } = 0.6f;

    [Authored("Plays where the hero breaks the surface.")] public Particles? Splash { get; init; }

    [Authored("Sounds with it.")] public string SplashSound { get; init; } = "";

    /// <summary>How fast time passes for a shot there.</summary>
    public static float PaceAt(Vector2 place) => _here is { } water && place.Y < water.Position.Y ? water.PaceOfShots : 1f;

    protected override void OnEnabled() => _here = this;

    protected override void OnDisabled() => _here = _here == this ? null : _here;

    protected override void OnUpdate(float seconds)
    {
        if (DrovaneLevelManager.Instance is not { } room)
            return;

        foreach (var enemy in room.Enemies)
            Brake(enemy, seconds);
        if (DrovaneLevelManager.Player is not { } hero)
            return;

        Brake(hero, seconds);
        if (IsIn(hero) == _heroIsIn)
            return;

        _heroIsIn = !_heroIsIn;
        Audio.PlayAt(SplashSound, hero.Position);
        if (Splash is not null)
        {
            Splash.Position = new(hero.Position.X, Position.Y);
            Splash.Play();
        }
    }

    private bool IsIn(DrovaneCharacter fighter) => fighter.Controller.Bounds.Center.Y < Position.Y;

    // Whoever leaps over everything has measured the leap in air.
    private void Brake(DrovaneCharacter fighter, float seconds)
    {
        var body = fighter.Controller;
        if (body.Speed.Y < -SinkSpeed && body.HasGravity && body.PlatformMask != LayerMask.None && IsIn(fighter))
            body.SetForceVertical(MathF.Min(body.Speed.Y + Drag * seconds, -SinkSpeed));
    }
}
