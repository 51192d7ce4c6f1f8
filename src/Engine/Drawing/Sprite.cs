namespace Drovane.Engine;

/// <summary>A drawing, or a named part of one. Baked when first shown, at the size in which it is shown.</summary>
public sealed class Sprite
{
    internal Sprite(string id, Vector2 size) => (Id, Size) = (id, size);

    public string Id { get; }

    /// <summary>Its natural size in canvas units; 60 are one world unit.</summary>
    public Vector2 Size { get; }

    public override string ToString() => Id;
}
