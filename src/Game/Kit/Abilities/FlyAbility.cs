namespace Drovane.Kit;

/// <summary>Flies in all directions, free of gravity.</summary>
public class FlyAbility : CharacterAbility
{
    private const float TurnSeconds = 0.15f;

    [Authored("Units a second.")] public float FlySpeed { get; set; } = 3f;

    /// <summary>The product of everything that makes the fighter faster or slower now. Only the fighter sets it.</summary>
    public float SpeedMultiplier { get; set; } = 1f;

    /// <summary>Units a second, everything counted.</summary>
    public float FullSpeed => FlySpeed * SpeedMultiplier;

    [Authored("In the air from the start and for good.")] public bool AlwaysFlying { get; set; }

    /// <summary>−1 for full speed to the left, 1 to the right.</summary>
    public float HorizontalMove { get; set; }

    /// <summary>−1 for full speed down, 1 up.</summary>
    public float VerticalMove { get; set; }

    /// <summary>Both directions in one value.</summary>
    public Vector2 Move
    {
        get => new(HorizontalMove, VerticalMove);
        set => (HorizontalMove, VerticalMove) = (value.X, value.Y);
    }

    public bool IsFlying => Movement.Current == MovementState.Flying;

    public void StartFlight()
    {
        if (!IsFree || IsFlying)
            return;

        Controller.GravityActive(false);
        Movement.Change(MovementState.Flying);
    }

    public void StopFlight()
    {
        if (!IsFlying)
            return;

        Controller.GravityActive(true);
        Movement.Change(MovementState.Falling);
    }

    protected internal override void HandleInput() => Move = Input!.PrimaryMovement;

    protected internal override void ProcessAbility()
    {
        if (!IsFree)
            return;

        if (AlwaysFlying)
            StartFlight();
        if (!IsFlying)
            return;

        var wanted = Move * FullSpeed;
        Controller.SetForce(Vector2.Lerp(Controller.Speed, wanted, MathF.Min(Time.Delta / TurnSeconds, 1f)));
        if (Character.CanFlip && HorizontalMove != 0f)
            Character.Face(HorizontalMove < 0f ? Facing.Left : Facing.Right);
    }

    protected internal override void OnDeath() => StopFlight();

    protected internal override void ResetAbility() => Move = default;
}
