using Drovane.Run.Rooms;

namespace Drovane.Run;

// Finds free places in the room.
public partial class DrovaneLevelManager
{
    private LevelMap? _levelMap;
    private bool _isVoidTitanLevel;

    /// <summary>A random place above some floor that the hero can get to, at that height. Null when there is none.</summary>
    public virtual Vector2? GetPointOverPlatform(float radius) =>
        !_isVoidTitanLevel ? _levelMap?.GetPointOverPlatform(radius)
        : Enemies.Count == 0 ? null
        : Boss is { } titan ? GetPointAround(titan.Controller.Bounds, radius)
        : _levelMap?.GetPointOverPlatform(radius);

    // The void titan floats, so there the air is as good as the floor, except right around her.
    private Vector2? GetPointAround(Box titan, float radius)
    {
        var point = new Vector2(Rng.Range(EnemyBounds.Left + radius, EnemyBounds.Right - radius),
            Rng.Range(EnemyBounds.Bottom + radius, EnemyBounds.Top - radius));
        var isTooNear = point.X >= titan.Left - 4f && point.X <= titan.Right + 4f && point.Y >= titan.Bottom - 6f
            && point.Y <= titan.Top + 3f;
        return isTooNear ? null : point;
    }
}
