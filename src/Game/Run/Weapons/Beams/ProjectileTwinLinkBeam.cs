namespace Drovane.Run.Weapons;

/// <summary>Joins two shots, and hurts only once they have parted.</summary>
public sealed class ProjectileTwinLinkBeam : ProjectileLinkBeam
{
    private const float ShortestHurting = 1f;

    [Authored("What hurts.", Required = true)] public BoxCollider BeamCollider { get; init; } = null!;

    protected override void SetPositionAndRotation()
    {
        base.SetPositionAndRotation();
        BeamCollider.Enabled = Length > ShortestHurting;
    }
}
