using Drovane.Run.Combat;

namespace Drovane.Run.Arena;

/// <summary>Draws an orb to the nearer hero.</summary>
public sealed class ArenaXpMagnet : Component
{
    private const float SecondsToFullSpeed = 1f / 3f;

    private float _currentSpeed;

    [Authored("From how far.")] public float MagnetRadius { get; init; } = 3f;
    [Authored("Units a second at most.")] public float MagnetSpeed { get; init; } = 5f;

    protected override void OnEnabled() => _currentSpeed = 0f;

    protected override void OnUpdate(float seconds)
    {
        var (hero, rival) = (DrovaneLevelManager.Player, DrovaneLevelManager.EnemyPlayer);
        var target = DistanceTo(rival) < DistanceTo(hero) ? rival : hero;
        var distance = DistanceTo(target);
        _currentSpeed = distance > MagnetRadius ? 0f : MathF.Min(MagnetSpeed, _currentSpeed + MagnetSpeed * seconds / SecondsToFullSpeed);
        if (_currentSpeed > 0f && distance > 0f)
            Position = Vector2.Lerp(Position, target!.Position, MathF.Min(1f, _currentSpeed * seconds / distance));
    }

    private float DistanceTo(DrovaneCharacter? hero) =>
        hero.Exists() && hero.Object.ActiveInScene ? Vector2.Distance(Position, hero.Position) : float.PositiveInfinity;
}
