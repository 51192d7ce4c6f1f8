namespace Drovane.Run.Arena;

/// <summary>How one side of a match glows.</summary>
public sealed class AuraProfile : Definition
{
    [Authored("Of the line and of the light.")] public Color Color { get; init; } = Color.White;
    [Authored("Of a hero's line, in canvas units.")] public float Width { get; init; } = 5f;
    [Authored("Radians a second.")] public float PulseSpeed { get; init; } = 3f;
    [Authored("The share by which the light swells.")] public float PulseAmount { get; init; } = 0.15f;

    public float Pulse => 1f - PulseAmount + PulseAmount * (float)Math.Sin(Time.Now * PulseSpeed);
}
