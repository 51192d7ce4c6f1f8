using Drovane.Kit;

namespace Drovane.Run.Hazards;

/// <summary>Carries along whoever stands on it, guests and staff alike.</summary>
public sealed class Belt : Component
{
    private const int MostRiders = 12;
    private const float Reach = 0.3f;
    private const float Spacing = 1f;
    private const float EndLength = 0.6f;

    private static readonly LayerMask Carried = LayerMask.Of("Player, Enemies, MovingObjects, EnemyProjectiles");

    private readonly Collider[] _found = new Collider[MostRiders];
    private readonly List<SceneObject> _arrows = [];
    private Vector2 _arrowSize;
    private float _way;

    [Authored("How wide it is.")] public float Width { get; init; } = 6f;

    [Authored("Units a second to the right; below 0 to the left.")] public float Speed { get; init; } = 2f;

    [Authored("A counter that all brains share: at 2 it runs twice as fast, at -1 the other way, at 0 as ever.")]
    public string Gear { get; init; } = "Belts";

    [Authored("Shows which way it runs, below this object. Copied along it.", Required = true)] public SceneObject? Arrow { get; init; }

    /// <summary>Units a second, whatever the staff has made of it.</summary>
    public float CurrentSpeed
    {
        get
        {
            // Whoever fell at the lever no longer holds it.
            var gear = DrovaneLevelManager.Instance is { Enemies.Count: > 0 } room ? room.Blackboard.GetCounter(Gear) : 0;
            return gear == 0 ? Speed : Speed * gear;
        }
    }

    protected override void OnStart()
    {
        _arrowSize = Vector2.Abs(Arrow!.LocalScale);
        _arrows.Add(Arrow);
        while (_arrows.Count < (int)(Width / Spacing))
            _arrows.Add(Arrow.Copy(Object));
    }

    protected override void OnUpdate(float seconds)
    {
        var speed = CurrentSpeed;
        var count = Physics.OverlapBox(Position, new(Width, Reach), 0f, Carried, _found);
        for (var i = 0; i < count; i++)
            if (_found[i].Object.Get<Controller>() is { State.IsGrounded: true } rider)
                rider.AddAdditionalForce(new(speed, 0f));
        MoveArrows(speed, seconds);
    }

    // They come out of one end and shrink into the other.
    private void MoveArrows(float speed, float seconds)
    {
        var length = Width / _arrows.Count;
        _way = (_way + speed * seconds) % Width;
        for (var i = 0; i < _arrows.Count; i++)
        {
            var x = ((i + 0.5f) * length + _way + Width) % Width;
            var size = MathF.Min(1f, MathF.Min(x, Width - x) / EndLength);
            _arrows[i].LocalPosition = new(x - Width / 2f, _arrows[i].LocalPosition.Y);
            _arrows[i].LocalScale = _arrowSize * new Vector2(MathF.CopySign(size, speed), size);
        }
    }
}
