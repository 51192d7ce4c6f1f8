using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.Run.Ai;

/// <summary>
/// Stretches a band to the nearest of its kind while its state lasts. Of two who find each other, the first who came holds it.
/// </summary>
public sealed class AIActionLinkBeam : AIAction
{
    private ProjectileLinkBeam? _beam;

    [Authored("The band.", Required = true)] public ProjectileLinkBeam? Beam { get; init; }

    [Authored("How far it reaches.")] public float Reach { get; init; } = 20f;

    [Authored("Heard as it begins.")] public string Sound { get; init; } = "";

    protected override void Initialization() => _beam = Beam!.CopyInactive<ProjectileLinkBeam>(Character.Object.Parent);

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        if (FindPartner() is not { } partner || !_beam.Exists())
            return;

        _beam.Initialize(Character as DrovaneCharacter, Character.Object, partner.Object, null, 0f);
        _beam.Object.Active = true;
        Audio.PlayAt(Sound, _beam.Position);
    }

    protected internal override void PerformAction() { }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        LetGo();
    }

    // Whoever is stunned or frozen holds nothing.
    protected override void OnUpdate(float seconds)
    {
        if (InProgress && Brain.IsHeld)
            LetGo();
    }

    protected override void OnDestroyed() => _beam.OrNull()?.Object.Destroy();

    private void LetGo()
    {
        if (_beam.Exists())
            _beam.Object.Active = false;
    }

    private DrovaneCharacter? FindPartner()
    {
        if (DrovaneLevelManager.Instance is not { } room || Character is not DrovaneCharacter self
            || FindNearest(room, self) is not { } nearest)
            return null;

        return room.Enemies.IndexOf(self) < room.Enemies.IndexOf(nearest) || FindNearest(room, nearest) != self ? nearest : null;
    }

    private DrovaneCharacter? FindNearest(DrovaneLevelManager room, DrovaneCharacter from)
    {
        DrovaneCharacter? nearest = null;
        var least = Reach;
        foreach (var other in room.Enemies)
            if (other != from && other.Exists() && other.Id == from.Id && other.Health is not { CurrentHealth: < 1 }
                && Vector2.Distance(other.Position, from.Position) is var distance && distance < least)
                (nearest, least) = (other, distance);
        return nearest;
    }
}
