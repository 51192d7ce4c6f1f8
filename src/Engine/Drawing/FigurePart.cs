namespace Drovane.Engine;

/// <summary>One moving piece of a figure. Clips and rules write its pose; drawing reads it.</summary>
public sealed class FigurePart
{
    private const float OffsetsPerDrawing = 200f;

    private readonly Figure _figure;
    private readonly Artwork _art;
    private readonly ArtPart? _part;
    private FigurePart? _parent;

    internal FigurePart(Figure figure, Artwork art, ArtPart? part)
    {
        (_figure, _art, _part) = (figure, art, part);
        Name = part?.Name ?? "root";
    }

    public string Name { get; }

    /// <summary>Shift in 1/200 of the drawing, y upwards.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>Degrees around its pivot, counter-clockwise.</summary>
    public float Rotation { get; set; }

    public Vector2 Scale { get; set; } = Vector2.One;

    public float Alpha { get; set; } = 1f;

    public bool Visible { get; set; } = true;

    /// <summary>Left out of outline and rim.</summary>
    public bool NoOutline { get; set; }

    /// <summary>Shown instead of the drawn piece, hung up by its own pivot: a hat, a weapon, a skin.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>Where shots leave, in the world; the pivot if the drawing names no such point.</summary>
    public Vector2 Muzzle
    {
        get
        {
            var shown = Sprite;
            var piece = shown is null ? _part : shown.OnlyPart ?? shown.Art.Parts.FirstOrDefault();
            var art = shown?.Art ?? _art;
            var point = piece?.Muzzle ?? piece?.Pivot ?? default;
            var own = shown is null ? FromFile(art, point) : FromFile(_art, Pivot) + new Vector2(1f, -1f) * (point - PivotOf(art, piece));
            return Vector2.Transform(own, InWorld);
        }
    }

    private Vector2 Pivot => PivotOf(_art, _part);

    /// <summary>From the units of the drawing, counted from between the feet upwards, to the posed place in the same units.</summary>
    internal Matrix3x2 Pose
    {
        get
        {
            var pivot = _part is null ? Vector2.Zero : FromFile(_art, Pivot);
            var (sin, cos) = MathF.SinCos(Rotation * (MathF.PI / 180f));
            var pose = new Matrix3x2(cos * Scale.X, sin * Scale.X, -sin * Scale.Y, cos * Scale.Y, 0f, 0f);
            pose.Translation = pivot + Offset * _art.Size / OffsetsPerDrawing - Vector2.TransformNormal(pivot, pose);
            return _parent is null ? pose : pose * _parent.Pose;
        }
    }

    internal Matrix3x2 InWorld => Pose * _figure.DrawingToWorld;

    /// <summary>Back to how it was drawn; what it shows stays.</summary>
    public void ResetPose() => (Offset, Rotation, Scale, Alpha, Visible) = (Vector2.Zero, 0f, Vector2.One, 1f, true);

    internal void Join(List<FigurePart> parts)
    {
        if (_part is null)
            return;

        _parent = parts[0];
        foreach (var other in parts)
            if (other != this && other.Name == _part.Parent)
                _parent = other;
    }

    private static Vector2 PivotOf(Artwork art, ArtPart? part) => part?.Pivot ?? art.Corner + art.Size / 2f;

    private static Vector2 FromFile(Artwork art, Vector2 p) => new(
        p.X - art.Corner.X - art.Size.X / 2f,
        art.Corner.Y + art.Size.Y - Figure.GroundHeight - p.Y);
}
