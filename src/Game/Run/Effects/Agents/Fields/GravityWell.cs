namespace Drovane.Run.Effects;

/// <summary>Shows the well around its hero while hostile shots are in it.</summary>
public sealed class GravityWell : Component
{
    [Authored("What fades in and out.", Required = true)] public FadingLook Look { get; init; } = null!;

    /// <summary>Written by every hostile shot inside it, each frame.</summary>
    public bool ProjectilesInRange { get; set; }

    protected override void OnLateUpdate(float seconds)
    {
        Look.IsShown = ProjectilesInRange;
        ProjectilesInRange = false;
    }
}
