using Drovane.Run.Combat;

namespace Drovane.Run.Hazards;

/// <summary>Kills whoever touches it.</summary>
public class InstaKill : Component
{
    [Authored("Whom it kills.")] public LayerMask KillMask { get; init; }

    protected override void OnTouchBegin(Collider other)
    {
        if (KillMask.Has(other.Object.Layer) && IsLethalFor(other))
            Kill(other);
    }

    /// <summary>Whether it is dangerous just now.</summary>
    protected virtual bool IsLethalFor(Collider other) => true;

    /// <summary>A hero's end is for the room to decide.</summary>
    internal static void Kill(Collider victim)
    {
        if (victim.Object.Get<Health>() is not { } health)
            return;

        if (health.Get<DrovaneCharacter>() is { IsPlayer: true } hero && DrovaneLevelManager.Instance is { } room)
            room.KillPlayer(hero);
        else
            health.Kill();
    }
}

/// <summary>Kills all who stand where it appears.</summary>
public sealed class KillOnEnable : Component
{
    private static readonly Collider[] Found = Scratch.Array<Collider>(32);

    private Collider _area = null!;

    [Authored("Whom it kills.")] public LayerMask TargetLayerMask { get; init; }

    protected override void OnCreated() =>
        _area = GetBelow<Collider>(inactive: true) ?? throw new InvalidOperationException($"{Object.Path} has no area");

    protected override void OnEnabled()
    {
        // Copied, since each death may look for others itself.
        foreach (var victim in Found[..Physics.Overlap(_area, Found)])
            if (TargetLayerMask.Has(victim.Object.Layer))
                InstaKill.Kill(victim);
    }
}
