namespace Drovane.Run.Effects;

/// <summary>An effect that reaches from one thing to another for a moment, and goes with both. Drawn one unit long.</summary>
public sealed class StretchedEffect : Component
{
    private SceneObject? _from;
    private SceneObject? _to;
    private float _left;

    [Authored("How long it is seen.")] public float Seconds { get; init; } = 0.2f;

    public void Stretch(SceneObject from, SceneObject to)
    {
        (_from, _to) = (from, to);
        Stretch(from.Position, to.Position);
    }

    public void Stretch(Vector2 from, Vector2 to)
    {
        var way = to - from;
        (Position, Rotation) = ((from + to) / 2f, MathF.Atan2(way.Y, way.X) * (180f / MathF.PI));
        Object.LocalScale = new(way.Length(), 1f);
    }

    protected override void OnEnabled() => (_left, _from, _to) = (Seconds, null, null);

    protected override void OnUpdate(float seconds)
    {
        _left -= seconds;
        if (_left <= 0f)
            Object.Active = false;
        else if (_from.Exists() && _to.Exists() && _to.Active)
            Stretch(_from.Position, _to.Position);
    }
}
