using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>How its fighter stands.</summary>
public enum GroundingState
{
    None = 0,
    Airborne = 1,
    Grounded = 2,
    MovingOnGround = 3,
    StandingStill = 4,
}

/// <summary>Knows how its fighter stands, and shows it.</summary>
public sealed class Grounding : Component
{
    private const float Moving = 0.1f;

    private DrovaneCharacter _owner = null!;
    private float _standing;

    [Authored("Shown on the ground.")] public SceneObject? GroundedLook { get; init; }

    [Authored("Shown on top of that while it stands still.")] public SceneObject? StandingStillLook { get; init; }

    [Authored("Sounds when it has stood long enough.")] public string StandingStillSfx { get; init; } = "";

    /// <summary>Seconds until standing counts as standing still.</summary>
    public float StandingStillSeconds { get; set; }

    public GroundingState State { get; private set; }

    protected override void OnCreated() => _owner = GetAbove<DrovaneCharacter>()!;

    protected override void OnUpdate(float seconds)
    {
        var controller = _owner.Controller;
        var isAirborne = !controller.State.IsGrounded && !controller.State.WasGroundedLastFrame;
        var isMoving = controller.Speed.Length() > Moving;
        _standing = isAirborne || isMoving ? 0f : _standing + seconds;
        var state = isAirborne ? GroundingState.Airborne
            : isMoving ? GroundingState.MovingOnGround
            : _standing > StandingStillSeconds ? GroundingState.StandingStill : GroundingState.Grounded;
        if (state == State)
            return;

        State = state;
        GroundedLook?.Active = !isAirborne;
        StandingStillLook?.Active = state == GroundingState.StandingStill;
        if (state == GroundingState.StandingStill)
            Audio.PlayAt(StandingStillSfx, Position);
    }
}
