namespace Drovane.Engine;

/// <summary>The four borders of a frame that keep their size when it is stretched.</summary>
public readonly record struct Slice(float Left, float Top, float Right, float Bottom);

/// <summary>A drawing as its file tells it: measures, parts and swatches. Reading one needs no graphics.</summary>
internal sealed class Artwork
{
    public required string Id { get; init; }

    /// <summary>The visible rectangle in the units of the file: corner and size.</summary>
    public required Vector2 Corner { get; init; }

    public required Vector2 Size { get; init; }

    public Slice? Slice { get; init; }

    /// <summary>Thickens all ink.</summary>
    public float Ink { get; init; } = 1f;

    /// <summary>Where the light comes from; y counts downwards.</summary>
    public Vector2 Light { get; init; }

    /// <summary>Pixels baked for each pixel shown: soft gradients need few.</summary>
    public float Fineness { get; init; } = 1f;

    /// <summary>How it is cut into tiles, if it is a sheet of them.</summary>
    public TileSheet? Tiles { get; init; }

    /// <summary>Back to front.</summary>
    public List<ArtPart> Parts { get; } = [];

    /// <summary>Other drawings that it is put together from, back to front, instead of parts of its own.</summary>
    public List<ArtLayer> Layers { get; } = [];

    /// <summary>The baked pictures of the whole drawing.</summary>
    public PrintSet Prints
    {
        get => field ??= new(key => Baker.Bake(this, null, key));
        init;
    }

    public ArtPart? Part(string name)
    {
        foreach (var part in Parts)
            if (string.Equals(part.Name, name, StringComparison.OrdinalIgnoreCase))
                return part;

        return null;
    }
}
