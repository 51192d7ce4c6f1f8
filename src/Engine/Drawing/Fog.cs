namespace Drovane.Engine;

/// <summary>Haze that thickens towards the ground. The further back a group lies, the more of it lies before it.</summary>
internal readonly record struct Fog(Color Color, float Density)
{
    // Heights on the canvas.
    private const float Top = 830f;
    private const float Bottom = 80f;

    public float At(float height) => Density * Math.Clamp((Top - height) / (Top - Bottom), 0f, 1f);
}
