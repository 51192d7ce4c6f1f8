namespace Drovane.Engine;

/// <summary>A drawing, or a named part of one. Baked when first shown, at the size in which it is shown.</summary>
public sealed class Sprite : IFileAsset<Sprite>
{
    private static int _lastCameraPage = Graphics.SheetPage;

    internal readonly Artwork Art;

    /// <summary>The page on which a camera draws it; 0 for all others.</summary>
    internal readonly int CameraPage;

    /// <summary>Null for the whole drawing.</summary>
    internal readonly ArtPart? OnlyPart;

    internal Sprite(string id, Artwork art, ArtPart? part = null) => (Id, Art, OnlyPart) = (id, art, part);

    /// <summary>An empty one for a camera to draw into.</summary>
    public Sprite(string id, Vector2 size)
    {
        (Id, CameraPage) = (id, --_lastCameraPage);
        var piece = new PrintPiece(new(CameraPage, Vector2.Zero, Vector2.One), new(Vector2.Zero, size));
        Art = new Artwork { Id = id, Corner = Vector2.Zero, Size = size,
            Prints = new(new Print(default) { Pieces = [piece], IsReady = true }) };
    }

    public string Id { get; }

    /// <summary>Its natural size in canvas units; 60 are one world unit.</summary>
    public Vector2 Size => Art.Size;

    /// <summary>The borders that keep their size, if it is a frame to be stretched.</summary>
    public Slice? Slice => Art.Slice;

    static string IFileAsset<Sprite>.Extension => ".svg";

    internal PrintSet Prints => OnlyPart?.PrintsIn(Art) ?? Art.Prints;

    /// <summary>Reads a drawing. What is wrong in the file is told with its line.</summary>
    public static Sprite Load(AssetFile file)
    {
        using var stream = file.Open();
        return new(file.Id, ArtReader.Read(file.Id, stream));
    }

    /// <summary>A box with its name, to be seen where something is missing.</summary>
    public static Sprite Missing(string id) => new(id, Placeholder.For(id));

    /// <summary>A named part of this drawing, written "Id[Part]" in markup; null if it has none of that name.</summary>
    public Sprite? Part(string name) => Art.Part(name) is { } part ? new($"{Id}[{part.Name}]", Art, part) : null;

    /// <summary>The drawing as a PNG file so many pixels wide, for what stands outside the game.</summary>
    public byte[] ToPng(int width) => PngFile.Encode(Bake(width));

    /// <summary>The same as bare pixels: red, green and blue multiplied by the alpha that follows, from the top down.</summary>
    public byte[] ToPixels(int width) => Bake(width).Pixels;

    private BakedPixels Bake(int width) => Baker.Bake(Art, OnlyPart, new(PrintKind.Exact, width / Size.X));

    object? IFileAsset.Part(string name) => Part(name);

    public override string ToString() => Id;
}
