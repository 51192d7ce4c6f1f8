using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>Lines that show where a weapon points: one for each beam of a laser, or one with the bounces that its shot will take.</summary>
[Order(20)]
public sealed class DrovaneLaserSight : Component
{
    // A reflected ray begins this far off its wall.
    private const float Clearance = 0.01f;

    private readonly List<Line> _lines = [];
    private readonly List<(Vector2 Direction, float Length)> _bounces = [];
    private Weapon _weapon = null!;
    private LaserPointer? _pointer;

    [Authored("What a line looks like.", Required = true)] public Line LaserSightVisualization { get; init; } = null!;
    [Authored("What stops a line.")] public LayerMask LaserCollisionMask { get; init; }
    [Authored("The longest line.")] public float SightMaxDistance { get; init; } = 32f;
    [Authored("Bounces that it shows.")] public int MaxBounces { get; init; }
    [Authored("Colour of a pointer that is on an enemy.")] public Color LaserSightDamageColor { get; init; } = new(0f, 0.922f, 1f);
    [Authored("Shown from the start.")] public bool IsShown { get; set; }

    /// <summary>The way that its shots will take: where to, and how far.</summary>
    public IReadOnlyList<(Vector2 Direction, float Length)> Bounces => _bounces;

    private Vector2 Origin => _weapon switch
    {
        LaserWeapon laser => laser.BeamStart,
        ProjectileWeapon gun => gun.SpawnPosition,
        _ => Position,
    };

    public void LaserActive(bool isShown)
    {
        IsShown = isShown;
        if (!isShown)
            HideFrom(0);
    }

    /// <summary>From now on the line hurts.</summary>
    public void EnableLaserPointer(float tickInterval, int damage)
    {
        if (_weapon.Owner is DrovaneCharacter owner)
            _pointer = new(owner, tickInterval, damage);
    }

    protected override void OnCreated() => _weapon = Require<Weapon>();

    protected override void OnLateUpdate(float seconds)
    {
        if (!IsShown || _weapon.Owner is { Condition.Current: Kit.CharacterCondition.Dead })
            HideFrom(0);
        else if (MaxBounces < 1 && _weapon is LaserWeapon laser)
            for (var i = 0; i < laser.BeamCount; i++)
                Draw(i, Origin, laser.GetBeamDirection(i), out _);
        else
        {
            HideFrom(DrawWay());
            ShowPointer(_pointer?.Update(Origin, _weapon.AimDirection, SightMaxDistance, seconds));
        }
    }

    protected override void OnDisabled() => HideFrom(0);

    protected override void OnDestroyed() => _lines.ForEach(static line => line.Object.Destroy());

    // Tells how many lines that took.
    private int DrawWay()
    {
        _bounces.Clear();
        var (from, direction) = (Origin, _weapon.AimDirection);
        for (var i = 0; ; i++)
        {
            if (!Draw(i, from, direction, out var hit))
                return i + 1;

            _bounces.Add((direction, hit.Distance));
            if (i >= MaxBounces || !DrovaneLayerManager.ObstaclesLayerMask.Has(hit.Object.Layer))
                return i + 1;

            (from, direction) = (hit.Point + hit.Normal * Clearance, Vector2.Reflect(direction, hit.Normal));
        }
    }

    private bool Draw(int index, Vector2 from, Vector2 direction, out Hit hit)
    {
        if (index == _lines.Count)
            _lines.Add(LaserSightVisualization.Copy<Line>(_weapon.Owner?.Object.Parent));

        var isStopped = Physics.Ray(from, direction, SightMaxDistance, LaserCollisionMask, out hit);
        var line = _lines[index];
        line.Position = from;
        line.To = direction * (isStopped ? hit.Distance : SightMaxDistance);

        // The other hero's line would only be in the player's way.
        line.Visible = _weapon.Owner is not DrovaneCharacter { IsEnemyPlayer: true };
        return isStopped;
    }

    private void ShowPointer(float? distance)
    {
        var line = _lines[0];
        line.Color = distance is null ? LaserSightVisualization.Color : LaserSightDamageColor;
        line.Width = LaserSightVisualization.Width * (distance is null ? 1f : 2f);
        if (distance is { } length)
            line.To = _weapon.AimDirection * length;
    }

    private void HideFrom(int first)
    {
        for (var i = first; i < _lines.Count; i++)
            _lines[i].Visible = false;
    }
}
