namespace Drovane.Run;

// Where there is room for something.
public partial class DrovaneLevelManager
{
    private static readonly LayerMask Floors = LayerMask.Of("Platforms, OneWayPlatforms");

    /// <summary>A random place above some floor where a body of that radius fits. Null when the first try fails.</summary>
    public virtual Vector2? GetPointOverPlatform(float radius)
    {
        if (LevelBounds.IsEmpty)
            return null;

        // One column, and one of the floors in it.
        Span<Hit> floors = new Hit[8];
        var top = new Vector2(Rng.Range(LevelBounds.Left, LevelBounds.Right), LevelBounds.Top);
        var count = Physics.RayAll(top, -Vector2.UnitY, LevelBounds.Height, Floors, floors, solids: true);
        if (count == 0)
            return null;

        var place = floors[Rng.Range(0, count)].Point + new Vector2(0f, radius + 0.01f);
        Span<Collider> inTheWay = new Collider[1];
        return Physics.Overlap(place, radius, Floors, inTheWay) == 0 ? place : null;
    }
}
