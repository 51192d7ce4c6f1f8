namespace Drovane.Engine;

/// <summary>A drawing whose parts move. Its origin is the point between the feet.</summary>
public sealed class Figure : Drawable
{
    /// <summary>Units of the file for one world unit: figures are drawn at double size.</summary>
    internal const float UnitsPerCell = 120f;

    /// <summary>The ground lies this far above the lower edge of every figure's drawing.</summary>
    internal const float GroundHeight = 10f;

    private readonly List<FigurePart> _parts = [];
    private Sprite? _built;

    [Authored("The drawing with its parts.", Required = true)] public Sprite? Art { get; set; }

    /// <summary>All parts, back to front. The first one is "root": it carries the others.</summary>
    public IReadOnlyList<FigurePart> Parts
    {
        get
        {
            if (_built != Art)
                Build();
            return _parts;
        }
    }

    /// <summary>A part by its name, or null if this figure has none of that name.</summary>
    public FigurePart? Part(string name)
    {
        foreach (var part in Parts)
            if (string.Equals(part.Name, name, StringComparison.OrdinalIgnoreCase))
                return part;

        return null;
    }

    internal Matrix3x2 DrawingToWorld => Matrix3x2.CreateScale((FlipX ? -1f : 1f) / UnitsPerCell, 1f / UnitsPerCell) * Object.Matrix;

    private void Build()
    {
        _built = Art;
        _parts.Clear();
        if (Art is null)
            return;

        _parts.Add(new FigurePart(this, Art.Art, null));
        foreach (var part in Art.Art.Parts)
            _parts.Add(new FigurePart(this, Art.Art, part));
        foreach (var part in _parts)
            part.Join(_parts);
    }
}
