using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.Run.Ai;

/// <summary>Something that hurts, as it was seen: where, and how it moved.</summary>
internal readonly record struct Danger(Box Area, Vector2 Velocity);

/// <summary>Looks around now and then, as a person does: late, not at everything, and not exactly.</summary>
/// <param name="thrown">The layers of what flies at it.</param>
/// <param name="glanceSeconds">Between two looks.</param>
/// <param name="attention">The chance that it notices a danger in one look.</param>
/// <param name="blur">By how many units it may misjudge a place.</param>
internal sealed class DangerWatch(LayerMask thrown, float glanceSeconds, float attention, float blur)
{
    private const float Sight = 10f;
    private const float BeamWidth = 0.5f;

    private readonly Collider[] _near = new Collider[48];
    private readonly List<WarnMark> _marks = [];
    private readonly List<LaserWeapon> _lasers = [];
    private Dictionary<Collider, Vector2> _before = [];
    private Dictionary<Collider, Vector2> _now = [];
    private double _lookedAt = double.NegativeInfinity;

    /// <summary>What it noticed in its last look.</summary>
    public List<Danger> Dangers { get; } = [];

    /// <summary>Seconds since then.</summary>
    public float Age => (float)(Time.Now - _lookedAt);

    public void Look(Vector2 from)
    {
        if (Age < glanceSeconds)
            return;

        var age = Age;
        _lookedAt = Time.Now;
        Dangers.Clear();
        foreach (var enemy in DrovaneLevelManager.Instance!.Enemies)
            if (enemy.Object.ActiveInScene && Vector2.Distance(enemy.Position, from) < Sight)
                Notice(enemy.Controller.Bounds, VelocityOf(enemy.Controller));

        var count = Physics.Overlap(from, Sight, thrown, _near);
        for (var i = 0; i < count; i++)
            if (_near[i].Get<DrovaneBeamDamageOnTouch>() is null)
                Notice(_near[i].Bounds, _near[i].GetAbove<ProjectileBase>()?.Velocity ?? _near[i].Get<Body>()?.Velocity
                    ?? VelocityOf(_near[i], age));
        (_before, _now) = (_now, _before);
        _now.Clear();
        LookForBeams(from);

        _marks.Clear();
        Scenes.FindAll(_marks);
        foreach (var mark in _marks)
            Notice(Box.Around(mark.Position, new(mark.Radius * 2f)), default);
    }

    // A slanting beam is a row of small places. Its box would fill the room.
    private void LookForBeams(Vector2 from)
    {
        _lasers.Clear();
        Scenes.FindAll(_lasers);
        foreach (var laser in _lasers)
            if (laser.IsThreatening && laser.Owner is DrovaneCharacter { IsHostileToPlayer: true })
                for (var i = 0; i < laser.BeamCount; i++)
                    if (Rng.Value < attention)
                        for (var way = 0f; way < laser.Reach; way += BeamWidth)
                            if (laser.BeamStart + laser.GetBeamDirection(i) * way is var place
                                && Vector2.Distance(place, from) < Sight / 2f)
                                Dangers.Add(new(Box.Around(place, new(BeamWidth)), default));
    }

    // Of what swings or turns, only its places tell the way it goes.
    private Vector2 VelocityOf(Collider thing, float age)
    {
        var place = _now[thing] = thing.Bounds.Center;
        return _before.TryGetValue(thing, out var before) ? (place - before) / age : VelocityOf(thing.GetAbove<Controller>());
    }

    private static Vector2 VelocityOf(Controller? body) =>
        body is null ? default : body.State.IsGrounded ? body.Speed with { Y = 0f } : body.Speed;

    private void Notice(Box area, Vector2 velocity)
    {
        if (Rng.Value < attention)
            Dangers.Add(new(area.Moved(new(Rng.Range(-blur, blur), Rng.Range(-blur, blur))), velocity));
    }
}
