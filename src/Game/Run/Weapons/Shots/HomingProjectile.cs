using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>Turns to whoever comes near, unless a perk gave it a target.</summary>
public class HomingProjectile : DrovaneProjectile
{
    private static readonly Collider[] Near = Scratch.Array<Collider>(1);

    [Authored("How near.")] public float Radius { get; init; } = 3f;
    [Authored("From its place to the middle of that circle.")] public Vector2 DetectionOriginOffset { get; init; }
    [Authored("Whom it looks for.")] public LayerMask TargetLayer { get; init; }

    protected Vector2 Eyes => Position + DetectionOriginOffset;

    protected LayerMask SoughtLayers =>
        DrovaneLevelManager.Instance is { IsPvpMatchActive: true }
            ? DrovaneLayerManager.MakeOwnerRelative(TargetLayer, OwnerCharacter)
            : TargetLayer;

    protected override void DetectTarget()
    {
        if (IsGuided)
            base.DetectTarget();
        else
            HomingTarget = FindNear();
    }

    private DrovaneCharacter? FindNear()
    {
        if (Physics.Overlap(Eyes, Radius, SoughtLayers, Near) == 0 || Near[0].GetAbove<DrovaneCharacter>() is not { } found)
            return null;

        if (found == OwnerCharacter?.Opponent && found.DecoyOrSelf is var decoy && decoy != found)
            return Vector2.Distance(decoy.Position, Eyes) <= Radius ? decoy : null;

        return Owner is not null && found.ShouldDetectionBeIgnoredBy(Owner) ? null : found;
    }
}
