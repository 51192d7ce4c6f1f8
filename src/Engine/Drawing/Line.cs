namespace Drovane.Engine;

/// <summary>A straight line between two points of its object: a beam, a rope, a warning.</summary>
public sealed class Line : Drawable
{
    [Authored("Where it begins.")] public Vector2 From { get; set; }
    [Authored("Where it ends.")] public Vector2 To { get; set; } = Vector2.UnitX;
    [Authored("Its width in world units.")] public float Width { get; set; } = 0.1f;
    [Authored("Repeated along the line. Left out: a plain colour.")] public Sprite? Sprite { get; set; }
    [Authored("Moves the sprite along, in world units a second.")] public float Scroll { get; set; }

    internal override void Draw(Painter painter, in View view)
    {
        var tint = Tint;
        var length = Vector2.Distance(From, To);
        if (length <= 0f)
            return;

        var place = PlaceIn(view, length);
        var area = new Box(0f, -Width / 2f, length, Width / 2f);
        if (Sprite is null)
        {
            // A named colour changes with the palette, as it does in drawings.
            var color = Paint is null && tint.Palette is { } palette ? Palettes.Exchange(Color, palette) : tint.Color;
            painter.Quad(Atlas.White, area, place, color, tint.Flash, tint.Blend);
            return;
        }

        var piece = Width * Sprite.Size.X / Sprite.Size.Y;
        var shift = Scroll * (float)Time.Now % piece;
        for (var x = shift > 0f ? shift - piece : shift; x < length; x += piece)
            painter.ExactWithin(Sprite, new(x, area.Bottom, x + piece, area.Top), area, place, tint);
    }

    internal override void DrawOutline(Painter painter, in View view)
    {
        var length = Vector2.Distance(From, To);
        var width = Width / 2f + OutlineWidth / View.UnitsPerCell;
        if (length > 0f)
            painter.Quad(Atlas.White, new(Width / 2f - width, -width, length - Width / 2f + width, width), PlaceIn(view, length),
                OutlineColor.Faded(Color.A));
    }

    private Matrix3x2 PlaceIn(in View view, float length)
    {
        var along = (To - From) / length;
        return new Matrix3x2(along.X, along.Y, -along.Y, along.X, From.X, From.Y) * Object.Matrix * view.FromWorld;
    }
}
