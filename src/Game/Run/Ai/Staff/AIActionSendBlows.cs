using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

public enum BlowPlace
{
    /// <summary>Where the target stands as each is sent.</summary>
    Target = 0,

    /// <summary>Beside its sender, where that one looks.</summary>
    Ahead = 1,

    /// <summary>On any floor.</summary>
    Random = 2,
}

/// <summary>Sends announced blows, one after the other. Done when the last one has struck.</summary>
public sealed class AIActionSendBlows : AIAction, IEnding
{
    private ObjectPool? _pool;
    private int _left;
    private double _nextAt;

    [Authored("The blow.", Required = true)] public MarkedBlow? Blow { get; init; }

    [Authored("Where it lands.")] public BlowPlace Place { get; init; }

    [Authored("How far ahead, for those that land there.")] public float Distance { get; init; } = 2.5f;

    [Authored("Seconds of its target's way by which each lands ahead of it.")]
    public float Lead { get; init; }

    [Authored("How many.")] public int Count { get; init; } = 1;

    [Authored("Seconds between two.")] public float Gap { get; init; } = 0.25f;

    [Authored("How many shots of its sender each is worth.")] public float Weight { get; init; } = 1f;

    public bool IsDone => _left == 0 && _pool is not { Live.Count: > 0 };

    protected override void Initialization()
    {
        _pool = new ObjectPool(Blow!.Object, Count);
        _pool.Ensure(Count);
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        (_left, _nextAt) = (Count, 0d);
    }

    protected internal override void PerformAction()
    {
        if (_left == 0 || Time.Now < _nextAt)
            return;

        _left--;
        _nextAt = Time.Now + Gap;
        if (_pool?.Take() is not { } blow)
            return;

        blow.Position = PickPlace();
        if (Character is DrovaneCharacter sender)
            blow.SetScriptedDamage((int)(sender.ProjectileBaseDamage * Weight));
        blow.Active = true;
    }

    private Vector2 PickPlace()
    {
        if (Place == BlowPlace.Target && Target is { } target)
            return OnFloor(FindAhead(target, Lead));
        if (Place == BlowPlace.Random && DrovaneLevelManager.Instance?.GetPointOverPlatform(0.1f) is { } place)
            return place;

        return OnFloor(Position + new Vector2(Character.IsFacingRight ? Distance : -Distance, 0f));
    }

    // Whoever jumps is marked where it will land.
    private Vector2 OnFloor(Vector2 place) =>
        Physics.Ray(place, -Vector2.UnitY, 20f, Controller.PlatformMask, out var floor, solids: true) ? floor.Point : place;
}
