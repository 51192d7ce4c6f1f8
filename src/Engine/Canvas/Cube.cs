namespace Drovane.Engine;

/// <summary>A solid cube of six pictures that can be turned any way, such as a die. Its edge is as long as its rectangle is wide.</summary>
public sealed class Cube : Widget, ITinted
{
    private static readonly Vector3 Light = Vector3.Normalize(new(-0.45f, 0.75f, 0.5f));

    // By so much the ink reaches over its own edges, or light would fall through between two sides.
    private const float Seam = 6f;

    // The two edges of each picture and where it looks. Opposite ones add up to the last index.
    private static readonly (Vector3 Right, Vector3 Up, Vector3 Out)[] Sides =
    [
        (Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY),
        (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ),
        (-Vector3.UnitZ, Vector3.UnitY, Vector3.UnitX),
        (Vector3.UnitZ, Vector3.UnitY, -Vector3.UnitX),
        (-Vector3.UnitX, Vector3.UnitY, -Vector3.UnitZ),
        (Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitY),
    ];

    [Authored("Top, front, right, left, back and bottom.", Required = true)] public List<Sprite> Faces { get; init; } = [];

    [Authored("Tints it.")] public Color Color { get; set; } = Color.White;

    [Authored("Of the sides that lie in the shade.")] public Color Shade { get; init; } = Color.FromHex(0xb49cc4);

    [Authored("Lies behind each picture, a little larger: the ink around the cube.")] public Sprite? Outline { get; init; }

    [Authored("How much larger.")] public float OutlineScale { get; init; } = 1.12f;

    /// <summary>How it is turned: x to the right, y up, z towards whoever looks.</summary>
    public Quaternion Turn { get; set; } = Quaternion.Identity;

    internal override void Paint(Painter painter, in Matrix3x2 place, in Tint tint)
    {
        if (Outline is not null)
            for (var i = 0; i < Sides.Length; i++)
                PaintSide(i, Outline, OutlineScale, painter, place, tint, isLit: false);
        for (var i = 0; i < Math.Min(Faces.Count, Sides.Length); i++)
            PaintSide(i, Faces[i], 1f, painter, place, tint, isLit: true);
    }

    private void PaintSide(int side, Sprite picture, float scale, Painter painter, in Matrix3x2 place, in Tint tint, bool isLit)
    {
        var look = Vector3.Transform(Sides[side].Out, Turn);
        if (look.Z <= 0.01f)
            return;

        var (right, up) = (Vector3.Transform(Sides[side].Right, Turn), Vector3.Transform(Sides[side].Up, Turn));
        var edge = Rect.Width * scale;
        var flat = new Matrix3x2(right.X, right.Y, up.X, up.Y, look.X * edge / 2f, look.Y * edge / 2f) * place;
        var color = isLit ? Color * Shaded(look) : Color.White;
        painter.Picture(picture, Box.Around(Vector2.Zero, new(isLit ? edge : edge + Seam)), flat, tint with { Color = tint.Color * color });
    }

    private Color Shaded(Vector3 look) => Color.Lerp(Shade, Color.White, Math.Clamp(0.25f + Vector3.Dot(look, Light), 0f, 1f));
}
