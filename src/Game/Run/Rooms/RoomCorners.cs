/*
 * Searches outward from a start point: FindCorners gathers the corners of the platforms, and
 * FindReachable moves each from left to reached once IsFree finds a straight line to it.
 */
namespace Drovane.Run.Rooms;

/// <summary>
/// The corners of all platforms, as far as one gets to them from the start, always in a straight line from one to the next.
/// </summary>
internal static class RoomCorners
{
    /// <summary>
    /// Sets each corner a little outside its own platform, since corners within a platform are
    /// dropped.
    /// </summary>
    private const float Margin = 0.05f;

    public static List<Vector2> FindReachable(Vector2 start, List<Collider> platforms, Box room, LayerMask walls)
    {
        var left = FindCorners(platforms, room);
        var reached = new List<Vector2> { start };
        // The list reached grows while it is walked, so each corner found is searched from in
        // turn; j runs backwards so that RemoveAt skips none.
        for (var i = 0; i < reached.Count; i++)
            for (var j = left.Count - 1; j >= 0; j--)
                if (IsFree(reached[i], left[j], walls))
                {
                    reached.Add(left[j]);
                    left.RemoveAt(j);
                }
        return reached;
    }

    public static bool IsFree(Vector2 from, Vector2 to, LayerMask walls) =>
        !Physics.Ray(from, to - from, Vector2.Distance(from, to), walls, out _);

    private static List<Vector2> FindCorners(List<Collider> platforms, Box room)
    {
        var corners = new List<Vector2>();
        foreach (var platform in platforms)
        {
            var box = platform.Bounds;
            if (box.Height <= 0f)
                continue;

            var (low, high) = (box.Min - new Vector2(Margin), box.Max + new Vector2(Margin));
            corners.AddRange([low, high, new(low.X, high.Y), new(high.X, low.Y)]);
        }
        corners.RemoveAll(corner => !room.Holds(corner) || platforms.Exists(platform => platform.Bounds.Holds(corner)));
        return corners;
    }
}
