using Drovane.Run.Combat;

namespace Drovane.Run.Events;

/// <summary>An enemy of events without shooting, which goes by itself. What it carries is dropped only if it bursts.</summary>
public sealed class PassingVisitor : Component
{
    private DrovaneCharacter _visitor = null!;
    private float _secondsLeft;

    [Authored("How long it stays.")] public FloatRange StaySeconds { get; init; } = new(6f, 6f);

    [Authored("Bursts at the end of its stay.")] public bool LeavesItsLoad { get; init; }

    [Authored("Bursts when the hero comes this near; 0 never.")] public float BurstsWithin { get; init; }

    protected override void OnCreated() => _visitor = Require<DrovaneCharacter>();

    protected override void OnEnabled() => _secondsLeft = Rng.Range(StaySeconds.Min, StaySeconds.Max);

    protected override void OnUpdate(float seconds)
    {
        if (_visitor.Health is not { CurrentHealth: > 0 } health)
            return;

        _secondsLeft -= seconds;
        var isReached = DrovaneLevelManager.Player is { } hero && Vector2.Distance(hero.Position, Position) < BurstsWithin;
        if (isReached || (_secondsLeft <= 0f && LeavesItsLoad))
            health.SelfDestruct();
        else if (_secondsLeft <= 0f)
            Leave();
    }

    private void Leave()
    {
        DrovaneLevelManager.Instance?.EnemyDisappeared(_visitor);
        Assets.Template("Effects/Smoke")?.Copy(at: Position);
        Object.Active = false;
    }
}
