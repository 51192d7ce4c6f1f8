namespace Drovane.Engine;

/// <summary>One moving piece of a figure. Clips and rules write its pose; drawing reads it.</summary>
public sealed class FigurePart
{
    private const float OffsetsPerDrawing = 200f;

    // Turned limbs get soft. Figures up to this many pixels are baked at double size, which keeps them sharp.
    private const float SmallFigure = 160f;

    private readonly Figure _figure;
    private readonly Sprite _art;
    private readonly ArtPart? _part;
    private readonly Vector2 _pivot;
    private FigurePart? _parent;

    internal FigurePart(Figure figure, Sprite art, ArtPart? part)
    {
        _figure = figure;
        _art = art;
        _part = part;
        Name = part?.Name ?? "root";
        _pivot = part is null ? Vector2.Zero : FromFile(art.Art, PivotOf(art.Art, part));
    }

    public string Name { get; }

    /// <summary>Shift in 1/200 of the drawing, y upwards.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>Degrees around its pivot, counter-clockwise.</summary>
    public float Rotation { get; set; }

    public Vector2 Scale { get; set; } = Vector2.One;

    public float Alpha { get; set; } = 1f;

    public bool Visible { get; set; } = true;

    /// <summary>It and all it carries make their other face, for pain and joy. Parts drawn with one face keep it.</summary>
    public bool MakesOtherFace { get; set; }

    /// <summary>Left out of outline and rim.</summary>
    public bool NoOutline { get; set; }

    /// <summary>Shown instead of the drawn piece, hung up by its own pivot: a hat, a weapon, a skin.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>Lies on the drawn piece and moves with it, hung up by its own pivot.</summary>
    internal Sprite? Worn { get; set; }

    /// <summary>Where shots leave, in the world; the pivot if the drawing names no such point.</summary>
    public Vector2 Muzzle
    {
        get
        {
            var (art, piece) = Sprite is { } other ? (other.Art, MainPart(other)) : (_art.Art, _part);
            var muzzle = piece?.Muzzle is { } point ? FromFile(art, point) + ShiftOf(Sprite) : _pivot;
            return Vector2.Transform(muzzle, Pose * _figure.DrawingToWorld);
        }
    }

    /// <summary>From the units of the drawing, counted from between the feet upwards, to the posed place in the same units.</summary>
    internal Matrix3x2 Pose
    {
        get
        {
            var pose = Matrix3x2.Identity;
            if (Rotation != 0f || Scale != Vector2.One)
            {
                var (sin, cos) = MathF.SinCos(Rotation * (MathF.PI / 180f));
                pose = new(cos * Scale.X, sin * Scale.X, -sin * Scale.Y, cos * Scale.Y, 0f, 0f);
            }
            pose.Translation = _pivot + Offset * _art.Size / OffsetsPerDrawing - Vector2.TransformNormal(_pivot, pose);
            return _parent is null ? pose : pose * _parent.Pose;
        }
    }

    private bool HasOtherFace => Sprite is null && _part is { OtherTop.Count: > 0 };

    private bool ShowsOtherFace => MakesOtherFace || _parent is { ShowsOtherFace: true };

    private float ShownAlpha => !Visible ? 0f : _parent is null ? Alpha : Alpha * _parent.ShownAlpha;

    internal void Join(List<FigurePart> parts)
    {
        if (_part is null)
            return;

        _parent = parts[0];
        foreach (var other in parts)
            if (other != this && other.Name == _part.Parent)
                _parent = other;
    }

    internal void DrawBody(Painter painter, in Matrix3x2 place, in Tint tint) =>
        Draw(painter, BodyKey(place, tint, HasOtherFace && ShowsOtherFace), place, tint.Color, tint.Flash, tint.Blend);

    /// <summary>Has its other face made ready too, before it is needed.</summary>
    internal void PrepareOtherFace(in Matrix3x2 place, in Tint tint)
    {
        if (HasOtherFace)
            _part!.PrintsIn(_art.Art).Prepare(BodyKey(place, tint, otherFace: true));
    }

    internal void DrawInk(Painter painter, in Matrix3x2 place, in Color color, float grown) =>
        Draw(painter, new PrintKey(PrintKind.Ink, DetailAt(place), Grown: grown), place, color, default, Blend.Normal);

    private void Draw(Painter painter, in PrintKey key, in Matrix3x2 place, in Color color, in Color flash, Blend blend)
    {
        var alpha = ShownAlpha;
        if (alpha <= 0f)
            return;

        var pose = Pose * place;
        var faded = color.Faded(alpha);
        Draw(painter, (Sprite?.Prints ?? _part?.PrintsIn(_art.Art))?.Find(key), Sprite, pose, faded, flash, blend);
        if (Worn is { } worn)
            Draw(painter, worn.Prints.Find(key with { OtherFace = false }), worn, pose, faded, flash, blend);
    }

    private void Draw(Painter painter, Print? print, Sprite? other, in Matrix3x2 pose, in Color color, in Color flash, Blend blend)
    {
        if (print is null)
            return;

        var shift = ShiftOf(other) - new Vector2((other ?? _art).Size.X / 2f, Figure.GroundHeight);
        foreach (var piece in print.Pieces)
            painter.Quad(piece.Region, piece.Box.Moved(shift), pose, color, flash, blend);
    }

    private PrintKey BodyKey(in Matrix3x2 place, in Tint tint, bool otherFace) =>
        new(PrintKind.Body, DetailAt(place), tint.Palette, tint.Grey, OtherFace: otherFace);

    private float DetailAt(in Matrix3x2 place)
    {
        var detail = Painter.DetailFor(_art, View.UnitsPerCell / Figure.UnitsPerCell, new Vector2(place.M11, place.M12).Length());
        return detail * _art.Size.X <= SmallFigure ? detail * 2f : detail;
    }

    /// <summary>Brings the pivot of another piece to that of this part.</summary>
    private Vector2 ShiftOf(Sprite? other) =>
        other is null ? Vector2.Zero : _pivot - FromFile(other.Art, PivotOf(other.Art, MainPart(other)));

    private static ArtPart? MainPart(Sprite sprite) => sprite.OnlyPart ?? (sprite.Art.Parts.Count > 0 ? sprite.Art.Parts[0] : null);

    private static Vector2 PivotOf(Artwork art, ArtPart? part) => part?.Pivot ?? art.Corner + art.Size / 2f;

    private static Vector2 FromFile(Artwork art, Vector2 p) => new(
        p.X - art.Corner.X - art.Size.X / 2f,
        art.Corner.Y + art.Size.Y - Figure.GroundHeight - p.Y);
}
