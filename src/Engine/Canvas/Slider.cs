namespace Drovane.Engine;

/// <summary>A number chosen by dragging a knob.</summary>
public class Slider : Panel
{
    [Authored("The chosen number.")] public float Value { get; set; }
    [Authored("At the left end.")] public float Min { get; set; }
    [Authored("At the right end.")] public float Max { get; set; } = 1f;
    [Authored("Whether it can be moved.")] public bool Can { get; set; } = true;

    public event Action<float>? Changed { add { } remove { } }
}
