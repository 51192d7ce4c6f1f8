namespace Drovane.Kit;

/// <summary>A platform on a path that carries and pushes whoever it meets.</summary>
public class MovingPlatform : PathMover
{
    [Authored("Stands still until something lets it go.")] public bool WaitsForAuthorization { get; init; }

    public bool IsAuthorized { get; private set; }

    protected override bool MayMove => IsAuthorized || !WaitsForAuthorization;

    /// <summary>Lets it go for good.</summary>
    public void AuthorizeMovement() => IsAuthorized = true;
}
