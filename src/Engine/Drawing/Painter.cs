using System.Runtime.InteropServices;

namespace Drovane.Engine;

public enum Blend
{
    Normal,
    Add,
    Multiply,
}

/// <summary>A corner as the graphics card takes it. The third number of the place says how far the colour goes towards the run's flash.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct Vertex(Vector2 Place, float Flash, uint Color, Vector2 Uv);

/// <summary>Quads that follow each other and need no other settings: one draw call.</summary>
internal readonly record struct PaintRun(int Page, bool Multiplies, uint Flash, int First, int Count);

/// <summary>Takes quads in the order in which they are to be seen, in canvas units from the lower left. Room and canvas both draw through it.</summary>
public sealed partial class Painter
{
    private const uint NoFlash = 0u;

    private Vertex[] _vertices = new Vertex[4 * 4096];
    private int _count;
    private int _page = -1;
    private bool _multiplies;
    private uint _flash;
    private int _first;

    internal List<PaintRun> Runs { get; } = [];

    internal ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, _count);

    internal Vertex[] Buffer => _vertices;

    /// <summary>Lies before everything that is drawn while it is set.</summary>
    internal Fog Fog { get; set; }

    /// <summary>A rectangle of one region, at a place given as a matrix.</summary>
    /// <param name="flash">Towards this colour by its alpha; alpha 1 gives a silhouette.</param>
    public void Quad(in Region region, in Box rect, in Matrix3x2 place, in Color color, in Color flash = default, Blend blend = Blend.Normal)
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
        Begin(page, blend == Blend.Multiply, isFogged || flash.A > 0f ? Pack(second with { A = 1f }) : NoFlash);
        var packed = Pack(color.R * alpha, color.G * alpha, color.B * alpha, blend == Blend.Add ? 0f : alpha);
        // A fan of quads; a triangle is a quad with one corner twice.
        for (var i = 1; i < shown.Length - 1; i += 2)
        {
            Put(shown[0], packed, isFogged, flash.A);
            Put(shown[i], packed, isFogged, flash.A);
            Put(shown[i + 1], packed, isFogged, flash.A);
            Put(shown[Math.Min(i + 2, shown.Length - 1)], packed, isFogged, flash.A);
        }
    }

    /// <summary>Forgets everything for the next picture.</summary>
    internal void Clear()
    {
        Runs.Clear();
        (_count, _first, _page) = (0, 0, -1);
        _clips.Clear();
        _clip = null;
    }

    /// <summary>Closes the last run, so that all of them stand in <see cref="Runs"/>.</summary>
    internal void Close()
    {
        if (_count > _first)
            Runs.Add(new(_page, _multiplies, _flash, _first, _count - _first));
        _first = _count;
        _flash = NoFlash;
        _page = -1;
    }

    private void Begin(int page, bool multiplies, uint flash)
    {
        if (page != _page || multiplies != _multiplies || (flash != NoFlash && _flash != NoFlash && flash != _flash))
        {
            Close();
            (_page, _multiplies) = (page, multiplies);
        }
        if (flash != NoFlash)
            _flash = flash;
    }

    private void Put(in Corner corner, uint color, bool isFogged, float flash)
    {
        if (_count == _vertices.Length)
            Array.Resize(ref _vertices, _count * 2);
        _vertices[_count++] = new(corner.Place, isFogged ? Fog.At(corner.Place.Y) : flash, color, corner.Uv);
    }

    private static uint Pack(in Color color) => Pack(color.R, color.G, color.B, color.A);

    private static uint Pack(float r, float g, float b, float a) => Byte(r) | Byte(g) << 8 | Byte(b) << 16 | Byte(a) << 24;

    private static uint Byte(float part) => (uint)(Math.Clamp(part, 0f, 1f) * 255f + 0.5f);
}
