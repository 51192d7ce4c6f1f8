namespace Drovane.Engine;

/// <summary>Puts a camera's picture out of focus: it is drawn small, smeared there, and shown large.</summary>
internal static class SoftFocus
{
    private const int SharpPage = int.MinValue;
    private const int SoftPage = int.MinValue + 1;
    private const float Fineness = 0.25f;
    private const int Taps = 16;
    private const float Radius = 11f;
    private const float GoldenAngle = 2.39996f;

    /// <summary>Makes the soft picture out of what the painter holds.</summary>
    public static void Take(Painter painter)
    {
        Graphics.DrawOn(SharpPage, painter, Screen.CanvasSize, 2f * Fineness);
        painter.Clear();
        // Each copy counts as much as each one before it.
        for (var tap = 0; tap < Taps; tap++)
        {
            var (sin, cos) = MathF.SinCos(tap * GoldenAngle);
            Draw(painter, SharpPage, new Vector2(cos, sin) * (Radius * MathF.Sqrt(tap / (float)Taps)), 1f / (tap + 1));
        }
        Graphics.DrawOn(SoftPage, painter, Screen.CanvasSize, Fineness);
    }

    public static void Show(Painter painter) => Draw(painter, SoftPage, Vector2.Zero, 1f);

    private static void Draw(Painter painter, int page, Vector2 shift, float alpha) => painter.Quad(
        new(page, Vector2.Zero, Vector2.One), new(shift, Screen.CanvasSize + shift), Matrix3x2.Identity, Color.White.WithAlpha(alpha));
}
