namespace Drovane.Run.Effects;

/// <summary>An effect that reaches from one place to another for a moment. Drawn one unit long.</summary>
public sealed class StretchedEffect : Component
{
    private float _left;

    [Authored("How long it is seen.")] public float Seconds { get; init; } = 0.2f;

    public void Stretch(Vector2 from, Vector2 to)
    {
        var way = to - from;
        (Position, Rotation) = ((from + to) / 2f, MathF.Atan2(way.Y, way.X) * (180f / MathF.PI));
        Object.LocalScale = new(way.Length(), 1f);
    }

    protected override void OnEnabled() => _left = Seconds;

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        if (_left <= 0f)
            Object.Active = false;
    }
}
