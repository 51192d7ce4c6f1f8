namespace Drovane.Engine;

/// <summary>A ribbon that the object draws behind it while it moves.</summary>
public sealed class Trail : Drawable
{
    private static readonly Gradient Plain = Gradient.Constant(Color.White);

    private readonly List<(Vector2 At, double Time)> _points = [];

    [Authored("How long it stays.")] public float Seconds { get; set; } = 0.3f;
    [Authored("Its width at the object, in world units; it ends in a point.")] public float Width { get; set; } = 0.3f;
    [Authored("Colours from the object to the end.")] public Gradient Gradient { get; set; } = Plain;

    /// <summary>Begins anew, as after a jump to another place.</summary>
    public void Clear() => _points.Clear();

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    protected override void OnLateUpdate(float seconds)
    {
        var gone = 0;
        while (gone < _points.Count && Time.Now - _points[gone].Time > Seconds)
            gone++;
        _points.RemoveRange(0, gone);
        if (_points.Count == 0 || _points[^1].At != Position)
            _points.Add((Position, Time.Now));
    }

    internal override void Draw(Painter painter, in View view)
    {
        var tint = Tint;
        Span<Corner> corners = stackalloc Corner[4];
        var uv = Atlas.White.UvMin;
        for (var i = 1; i < _points.Count; i++)
        {
            var (a, b) = (_points[i - 1], _points[i]);
            var (ageA, ageB) = (AgeAt(a.Time), AgeAt(b.Time));
            var (sideA, sideB) = (SideAt(i - 1) * (1f - ageA), SideAt(i) * (1f - ageB));
            corners[0] = new(Vector2.Transform(a.At - sideA, view.FromWorld), uv);
            corners[1] = new(Vector2.Transform(b.At - sideB, view.FromWorld), uv);
            corners[2] = new(Vector2.Transform(b.At + sideB, view.FromWorld), uv);
            corners[3] = new(Vector2.Transform(a.At + sideA, view.FromWorld), uv);
            painter.Shape(Atlas.White.Page, corners, Dyed(Gradient.At(ageB)) * tint.Color, tint.Flash, tint.Blend);
        }
    }

    private float AgeAt(double time) => Math.Clamp((float)(Time.Now - time) / Seconds, 0f, 1f);

    /// <summary>Half the width across the way at a point.</summary>
    private Vector2 SideAt(int index)
    {
        var way = _points[Math.Min(index + 1, _points.Count - 1)].At - _points[Math.Max(index - 1, 0)].At;
        return way == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new Vector2(-way.Y, way.X)) * (Width / 2f);
    }
}
