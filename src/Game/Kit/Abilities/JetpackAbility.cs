namespace Drovane.Kit;

/// <summary>Flies up as long as the fuel lasts.</summary>
public class JetpackAbility : CharacterAbility
{
    private float _refuelIn;

    [Authored("Upward speed.")] public float Force { get; set; } = 6f;

    [Authored("Seconds of flight in a full tank.")] public float FuelDuration { get; set; } = 2f;

    [Authored("Never runs dry.")] public bool UnlimitedFuel { get; set; }

    [Authored("Seconds after a flight before the tank fills, as fast as it emptied.")] public float RefuelCooldown { get; set; } = 0.5f;

    [Authored("The flame.")] public Particles? Particles { get; set; }

    /// <summary>Seconds of flight left.</summary>
    public float FuelLeft { get; set; }

    public bool IsFlying => Movement.Current == MovementState.Jetpacking;

    /// <summary>Free to fly, with fuel.</summary>
    public virtual bool CanUse => IsFree && (UnlimitedFuel || FuelLeft > 0f);

    protected override void Initialization() => FuelLeft = FuelDuration;

    protected internal override void HandleInput()
    {
        if (Input!.Jump.IsDown && (IsFlying || Controller.State.IsFalling))
            StartJetpack();
        else if (!Input.Jump.IsDown)
            StopJetpack();
    }

    protected internal override void ProcessAbility()
    {
        if (!IsFlying)
        {
            // A slope may have thrown it out of its flight.
            Particles?.Stop();
            _refuelIn -= Time.Delta;
            if (_refuelIn <= 0f)
                FuelLeft = MathF.Min(FuelLeft + Time.Delta, FuelDuration);
            return;
        }

        if (!CanUse)
        {
            StopJetpack();
            return;
        }

        if (!UnlimitedFuel)
            FuelLeft -= Time.Delta;
        Controller.HoldVertical(Force);
    }

    protected internal override void OnDeath() => StopJetpack();

    protected internal override void ResetAbility()
    {
        StopJetpack();
        FuelLeft = FuelDuration;
    }

    /// <summary>May be called every frame.</summary>
    public virtual void StartJetpack()
    {
        if (IsFlying || !CanUse)
            return;

        Movement.Change(MovementState.Jetpacking);
        Particles?.Play();
    }

    public virtual void StopJetpack()
    {
        if (!IsFlying)
            return;

        _refuelIn = RefuelCooldown;
        Particles?.Stop();
        Movement.Change(Controller.State.IsGrounded ? MovementState.Idle : MovementState.Falling);
    }
}
