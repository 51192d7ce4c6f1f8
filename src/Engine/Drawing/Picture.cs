namespace Drovane.Engine;

/// <summary>One sprite in the room, hung by its middle.</summary>
public sealed class Picture : Drawable, IPictured
{
    [Authored("What is shown.")] public Sprite? Sprite { get; set; }
    [Authored("Width and height in world units. Left out: the sprite's own.")] public Vector2? Size { get; set; }
    [Authored("Moves along by this share of the way that the hero is from the middle of the room.")] public float Parallax { get; set; }
    [Authored("Repeats the sprite over the size instead of stretching it.")] public bool Tile { get; set; }
    [Authored("Moves the repeated sprite on, in world units a second.")] public Vector2 Scroll { get; set; }
    [Authored("Fills the whole view, whatever the camera shows.")] public bool Cover { get; set; }

    internal override void Draw(Painter painter, in View view)
    {
        if (Sprite is null)
            return;

        var tint = Tint;
        if (Cover)
            painter.Cover(Sprite, view, tint);
        else if (Tile)
            DrawTiles(painter, PlaceIn(view), tint);
        else
            painter.Picture(Sprite, Around(Size ?? Sprite.Size / View.UnitsPerCell), PlaceIn(view), tint, View.UnitsPerCell);
    }

    internal override void DrawOutline(Painter painter, in View view)
    {
        if (Sprite is not null && !Cover && !Tile)
            painter.Silhouette(Sprite, Around(Size ?? Sprite.Size / View.UnitsPerCell), PlaceIn(view), OutlineColor, OutlineWidth,
                View.UnitsPerCell);
    }

    private static Box Around(Vector2 size) => Box.Around(Vector2.Zero, size);

    private Matrix3x2 PlaceIn(in View view)
    {
        var place = FlipX ? Matrix3x2.CreateScale(-1f, 1f) * Object.Matrix : Object.Matrix;
        place.Translation += view.Focus * Parallax;
        return place * view.FromWorld;
    }

    private void DrawTiles(Painter painter, in Matrix3x2 place, in Tint tint)
    {
        var tile = Sprite!.Size / View.UnitsPerCell;
        var area = Around(Size ?? tile);
        var shift = Scroll * (float)Time.Now;
        var first = area.Min + new Vector2(shift.X % tile.X, shift.Y % tile.Y) - tile;
        for (var y = first.Y; y < area.Top; y += tile.Y)
            for (var x = first.X; x < area.Right; x += tile.X)
                painter.ExactWithin(Sprite, new(x, y, x + tile.X, y + tile.Y), area, place, tint);
    }
}
