namespace Drovane.Engine;

// What fades as a whole is first drawn on a sheet of its own. Otherwise one would see through its front parts to those behind.
public sealed partial class Painter
{
    private const float Margin = 2f;

    private readonly Packer _sheet = new(1, 1);
    private (int First, float Alpha, float Fade)? _layer;

    /// <summary>What is drawn on the sheet.</summary>
    internal PaintList Layers { get; } = new();

    /// <summary>The size of the sheet, in the painter's units.</summary>
    internal Vector2 SheetSize { get; private set; }

    /// <summary>From here on everything belongs to one thing that is drawn with this alpha. Its own colours still have it.</summary>
    internal void BeginLayer(float alpha)
    {
        _layer = (Layers.Count, alpha, Fade);
        _list = Layers;
        Fade = 1f / alpha;
    }

    internal void EndLayer()
    {
        var (first, alpha, fade) = _layer!.Value;
        _layer = null;
        _list = Quads;
        Fade = fade;
        var vertices = Layers.Vertices[first..];
        var bounds = Box.Empty;
        foreach (var vertex in vertices)
            bounds = bounds.With(vertex.Place);
        bounds = new(Floor(Vector2.Max(bounds.Min, Vector2.Zero)), Floor(Vector2.Min(bounds.Max, SheetSize)) + Vector2.One);
        if (bounds.IsEmpty)
            return;

        // On a full sheet things lie where they are seen: the worst that happens is that two faded ones meet.
        var (width, height) = ((int)(bounds.Width + Margin), (int)(bounds.Height + Margin));
        var move = _sheet.TryPlace(width, height, out var x, out var y) ? new Vector2(x, y) - bounds.Min : Vector2.Zero;
        foreach (ref var vertex in vertices)
            vertex = vertex with { Place = vertex.Place + move };
        var (from, to) = ((bounds.Min + move) / SheetSize, (bounds.Max + move) / SheetSize);
        Quad(new(Graphics.SheetPage, new(from.X, 1f - to.Y), new(to.X, 1f - from.Y)), bounds, Matrix3x2.Identity,
            Color.White.WithAlpha(alpha));
    }

    private void ClearLayers()
    {
        Layers.Clear();
        SheetSize = Screen.CanvasSize;
        _sheet.Reset((int)SheetSize.X, (int)SheetSize.Y);
    }

    private static Vector2 Floor(Vector2 p) => new(MathF.Floor(p.X), MathF.Floor(p.Y));
}
