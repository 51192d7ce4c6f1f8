using Drovane.Kit;

namespace Drovane.Run.Hazards;

/// <summary>Rolls on, faster downhill, grows as it rolls and breaks at a wall.</summary>
public sealed class Snowball : Component
{
    private Controller _controller = null!;
    private Vector2 _size;
    private float _way;
    private float _speed;

    [Authored("Units a second on level ground.")] public float Speed { get; init; } = 4f;

    [Authored("Gained each second for each degree downhill.")] public float DownhillGain { get; init; } = 0.2f;

    [Authored("Grown by this share with each unit of its way.")] public float Growth { get; init; } = 0.08f;

    [Authored("The most it grows to.")] public float Largest { get; init; } = 2.5f;

    [Authored("What turns.")] public SceneObject? Ball { get; init; }

    [Authored("Appears as it breaks.")] public SceneObject? BreakEffect { get; init; }

    protected override void OnCreated() => (_controller, _size) = (Require<Controller>(), Object.LocalScale);

    protected override void OnEnabled() => (Object.LocalScale, _way, _speed) = (_size, 0f, 0f);

    protected override void OnUpdate(float seconds)
    {
        // Whoever rolled it gave it its direction.
        if (_speed == 0f)
            _speed = MathF.CopySign(Speed, _controller.Speed.X);
        var direction = MathF.Sign(_speed);
        if (_controller.State.IsColliding(direction < 0 ? Side.Left : Side.Right))
        {
            Break();
            return;
        }

        if (_controller.Planned.Y < 0f && _controller.State.IsGrounded)
            _speed += direction * DownhillGain * _controller.SlopeAngle * seconds;
        _controller.SetForceHorizontal(_speed);
        _way += MathF.Abs(_speed) * seconds;
        var size = MathF.Min(1f + Growth * _way, Largest);
        Object.LocalScale = _size * size;
        if (Ball is not null)
            Ball.LocalRotation -= _speed * seconds / (_controller.Size.Y / 2f) * (180f / MathF.PI);
    }

    private void Break()
    {
        BreakEffect?.Copy(at: Position);
        Object.Active = false;
    }
}
