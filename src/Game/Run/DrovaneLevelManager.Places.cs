using Drovane.Run.Rooms;

namespace Drovane.Run;

// Where there is room for something.
public partial class DrovaneLevelManager
{
    private LevelMap? _levelMap;

    /// <summary>A random place above some floor that the hero can get to, at that height. Null when there is none.</summary>
    public virtual Vector2? GetPointOverPlatform(float radius) => _levelMap?.GetPointOverPlatform(radius);
}
