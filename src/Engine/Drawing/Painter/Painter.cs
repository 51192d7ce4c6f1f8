namespace Drovane.Engine;

public enum Blend
{
    Normal,
    Add,
    Multiply,
}

/// <summary>
/// Takes quads in the order in which they are to be seen, in canvas units from the lower left. Room and canvas both draw through it.
/// </summary>
public sealed partial class Painter
{
    private PaintList _list;

    public Painter() => _list = Quads;

    internal PaintList Quads { get; } = new();

    /// <summary>Lies before everything that is drawn while it is set.</summary>
    internal Fog Fog { get; set; }

    /// <summary>Multiplies the alpha of everything drawn.</summary>
    internal float Fade { get; set; } = 1f;

    /// <summary>A rectangle of one region, at a place given as a matrix.</summary>
    /// <param name="flash">Towards this colour by its alpha; alpha 1 gives a silhouette.</param>
    public void Quad(in Region region, in Box rect, in Matrix3x2 place, in Color color, in Color flash = default,
        Blend blend = Blend.Normal)
    {
        Span<Corner> corners =
        [
            new(Vector2.Transform(rect.Min, place), new(region.UvMin.X, region.UvMax.Y)),
            new(Vector2.Transform(new(rect.Max.X, rect.Min.Y), place), region.UvMax),
            new(Vector2.Transform(rect.Max, place), new(region.UvMax.X, region.UvMin.Y)),
            new(Vector2.Transform(new(rect.Min.X, rect.Max.Y), place), region.UvMin),
        ];
        Shape(region.Page, corners, color, flash, blend);
    }

    /// <summary>A convex shape of any corners, such as a piece of a trail.</summary>
    internal void Shape(int page, Span<Corner> corners, in Color color, in Color flash = default, Blend blend = Blend.Normal)
    {
        var alpha = color.A * Fade;
        if (alpha <= 0f)
            return;

        Span<Corner> room = stackalloc Corner[MostClippedCorners];
        ReadOnlySpan<Corner> shown = _clip is null ? corners : Clip(corners, room);
        if (shown.Length < 3)
            return;

        // Fog mixes in its colour by the same means as a flash; so what flashes has none.
        var isFogged = flash.A <= 0f && Fog.Density > 0f;
        var second = isFogged ? Fog.Color : flash;
        _list.Begin(new(page, blend == Blend.Multiply), second.A > 0f ? Pack(second with { A = 1f }) : PaintList.NoFlash);
        var packed = Pack(color.R * alpha, color.G * alpha, color.B * alpha, blend == Blend.Add ? 0f : alpha);
        // A fan of quads; a triangle is a quad with one corner twice.
        for (var i = 1; i < shown.Length - 1; i += 2)
            foreach (var index in (ReadOnlySpan<int>)[0, i, i + 1, Math.Min(i + 2, shown.Length - 1)])
            {
                ref readonly var corner = ref shown[index];
                _list.Add(new(corner.Place, isFogged ? Fog.At(corner.Place.Y) : flash.A, packed, corner.Uv));
            }
    }

    /// <summary>Forgets everything for the next picture.</summary>
    internal void Clear()
    {
        Quads.Clear();
        ClearLayers();
        _clips.Clear();
        _clip = null;
    }

    private static uint Pack(in Color color) => Pack(color.R, color.G, color.B, color.A);

    private static uint Pack(float r, float g, float b, float a) => Byte(r) | Byte(g) << 8 | Byte(b) << 16 | Byte(a) << 24;

    private static uint Byte(float part) => (uint)(Math.Clamp(part, 0f, 1f) * 255f + 0.5f);
}
