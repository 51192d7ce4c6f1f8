namespace Drovane.Engine;

/// <summary>A top-level group of a drawing: it moves and is finished by itself.</summary>
internal sealed class ArtPart
{
    public required string Name { get; init; }

    public string? Parent { get; init; }

    /// <summary>The point it turns around. Points count as in the file: from the upper left, downwards.</summary>
    public Vector2? Pivot { get; init; }

    /// <summary>Where shots leave.</summary>
    public Vector2? Muzzle { get; init; }

    /// <summary>How deep the shade reaches; less for thin shapes.</summary>
    public float Shade { get; init; } = 1f;

    public bool HasInnerInk { get; init; } = true;

    /// <summary>Loose shapes outside any group: shown as they are, without ink, shade and light.</summary>
    public bool IsPlain { get; init; }

    /// <summary>Softens all edges by this many units.</summary>
    public float Blur { get; init; }

    public List<ArtShape> Shapes { get; } = [];

    /// <summary>Eyes, mouths, lamps: put on last, without shade.</summary>
    public List<ArtShape> Top { get; } = [];

    /// <summary>The same with another expression; empty if it has only one.</summary>
    public List<ArtShape> OtherTop { get; } = [];

    private PrintSet? _prints;

    /// <summary>The baked pictures of this part alone.</summary>
    public PrintSet PrintsIn(Artwork art) => _prints ??= MakePrints(art);

    // Apart, since a method that captures its argument allocates at every call.
    private PrintSet MakePrints(Artwork art) => new(key => Baker.Bake(art, this, key));
}
