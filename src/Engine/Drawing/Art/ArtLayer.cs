namespace Drovane.Engine;

/// <summary>A drawing laid into another one.</summary>
/// <param name="Middle">Where its middle lies, counted downwards from the upper left corner.</param>
/// <param name="Palette">Its swatches; those asked for when the whole is drawn, if left out.</param>
internal sealed record ArtLayer(Artwork Art, Vector2 Middle, float Scale, Palette? Palette = null);
