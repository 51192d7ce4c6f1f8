namespace Drovane.Engine;

/// <summary>How a sprite is coloured when it is drawn.</summary>
/// <param name="Flash">Towards this colour by its alpha; alpha 1 gives a silhouette.</param>
/// <param name="Palette">Other swatches.</param>
/// <param name="Grey">Without colour.</param>
internal readonly record struct Tint(Color Color, Color Flash = default, Blend Blend = Blend.Normal, Palette? Palette = null,
    bool Grey = false)
{
    public static readonly Tint None = new(Color.White);
}
