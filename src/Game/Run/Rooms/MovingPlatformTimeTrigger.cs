using Drovane.Kit;

namespace Drovane.Run.Rooms;

/// <summary>Lets the platform that it sits on go, a while after the room begins.</summary>
public sealed class MovingPlatformTimeTrigger : Component
{
    [Authored("Seconds until then.")] public float WaitBeforeMoveTime { get; init; } = 1f;

    protected override void OnStart() => After(WaitBeforeMoveTime, AuthorizePlatformMovement);

    private void AuthorizePlatformMovement() => Object.GetAbove<MovingPlatform>()?.AuthorizeMovement();
}
