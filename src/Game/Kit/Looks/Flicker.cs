namespace Drovane.Kit;

/// <summary>Lets a thing that was hit blink between its own colour and another.</summary>
public class Flicker : Component
{
    private readonly List<Drawable> _drawables = [];
    private float _left;

    [Authored("The other colour.")] public Color Color { get; init; } = new(1f, 20f / 255f, 20f / 255f, 0.7f);

    [Authored("Seconds of each.")] public float Period { get; init; } = 0.05f;

    public void Play(float seconds)
    {
        _left = seconds;
        Enabled = true;
    }

    protected override void OnCreated()
    {
        Object.GetAllBelow(_drawables, inactive: true);
        Enabled = false;
    }

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        Show(_left > 0f && (int)(_left / Period) % 2 == 0 ? Color : Color.Clear);
        Enabled = _left > 0f;
    }

    protected override void OnDisabled() => Show(Color.Clear);

    private void Show(Color color)
    {
        foreach (var drawable in _drawables)
            drawable.Flash = color;
    }
}
