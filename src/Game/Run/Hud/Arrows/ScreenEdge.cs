namespace Drovane.Run.Hud;

/// <summary>Where an arrow stands that points at something off screen.</summary>
/// <param name="Place">On the edge of the picture, 0 to 1.</param>
/// <param name="Turn">Degrees for an arrow drawn pointing up.</param>
internal readonly record struct ScreenEdge(Vector2 Place, float Turn)
{
    /// <param name="body">What is pointed at, in shares of the picture. Null when some of it can be seen.</param>
    public static ScreenEdge? Find(Box body)
    {
        if (body is { Left: < 1f, Right: > 0f, Bottom: < 1f, Top: > 0f })
            return null;

        var middle = body.Center;
        var x = middle.X >= 1f ? 1 : middle.X <= 0f ? -1 : 0;
        var y = middle.Y >= 1f ? 1 : middle.Y <= 0f ? -1 : 0;
        var turn = (x, y) switch
        {
            (1, 1) => -45f,
            (-1, 1) => 45f,
            (1, -1) => -135f,
            (-1, -1) => 135f,
            (1, 0) => -90f,
            (-1, 0) => 90f,
            (0, -1) => 180f,
            _ => 0f,
        };
        return new(Vector2.Clamp(middle, Vector2.Zero, Vector2.One), turn);
    }
}
