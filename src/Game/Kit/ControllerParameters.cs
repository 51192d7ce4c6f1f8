namespace Drovane.Kit;

/// <summary>How a controller falls, climbs and pushes.</summary>
public sealed class ControllerParameters : Definition
{
    [Authored("Upward speed gained each second; negative falls.")] public float Gravity { get; set; } = -50f;

    [Authored("How much stronger gravity is on the way down.")] public float FallMultiplier { get; set; } = 1.2f;

    [Authored("The most sideways speed, and the speed at which gravity stops pulling.")] public Vector2 MaxSpeed { get; set; } = new(40f, 20f);

    [Authored("Degrees; what is steeper is a wall.")] public float MaxSlope { get; set; } = 50f;

    [Authored("Sideways speed that a pushed body gains each second.")] public float PushForce { get; set; } = 40f;

    internal ControllerParameters Copy() => (ControllerParameters)MemberwiseClone();
}
