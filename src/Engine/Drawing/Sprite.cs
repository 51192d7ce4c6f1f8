namespace Drovane.Engine;

/// <summary>A drawing, or a named part of one. Baked when first shown, at the size in which it is shown.</summary>
public sealed class Sprite : IFileAsset<Sprite>
{
    internal readonly Artwork Art;

    /// <summary>Null for the whole drawing.</summary>
    internal readonly ArtPart? OnlyPart;

    internal Sprite(string id, Artwork art, ArtPart? part = null) => (Id, Art, OnlyPart) = (id, art, part);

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

    /// <summary>A PNG or JPEG picture from outside the game. Fails with an <see cref="InvalidDataException"/> if the file is none.</summary>
    public static Sprite Decode(string id, byte[] file) => new(id, Photo.Read(id, file), null);

    /// <summary>A named part of this drawing, written "Id[Part]" in markup; null if it has none of that name.</summary>
    public Sprite? Part(string name) => Art.Part(name) is { } part ? new($"{Id}[{part.Name}]", Art, part) : null;

    object? IFileAsset.Part(string name) => Part(name);

    public override string ToString() => Id;
}
