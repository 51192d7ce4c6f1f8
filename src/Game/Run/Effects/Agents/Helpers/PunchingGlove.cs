namespace Drovane.Run.Effects;

/// <summary>Flies at its place from the side, and back.</summary>
public sealed class PunchingGlove : Component
{
    private const float Recoil = 0.18f;

    private Vector2 _goal;
    private float _side;
    private float _swing;
    private float _age;

    [Authored("From how far it comes.")] public float Reach { get; init; } = 1.6f;

    [Authored("How far before its place it stops.")] public float Gap { get; init; } = 0.55f;

    /// <param name="side">1 to the right, -1 to the left.</param>
    /// <param name="seconds">Until it lands.</param>
    public void Swing(float side, float seconds)
    {
        _goal = Position;
        _side = side;
        _swing = MathF.Max(seconds, 0.01f);
        _age = 0f;
        Object.LocalScale = new(side, 1f);
        OnUpdate(0f);
    }

    protected override void OnUpdate(float seconds)
    {
        _age += seconds;
        var away = _age < _swing ? 1f - _age * _age / (_swing * _swing) : (_age - _swing) / Recoil * 0.4f;
        Position = _goal - Vector2.UnitX * (_side * (Gap + away * (Reach - Gap)));
        if (_age > _swing + Recoil)
            Object.Active = false;
    }
}
