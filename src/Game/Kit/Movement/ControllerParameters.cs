namespace Drovane.Kit;

/// <summary>How a controller falls, climbs and pushes right now. Perks and rooms change it for a while.</summary>
public sealed class ControllerParameters
{
    /// <summary>Upward speed gained each second; negative falls.</summary>
    public float Gravity { get; set; }

    public float FallMultiplier { get; set; }

    public Vector2 MaxSpeed { get; set; }

    public float MaxSlope
    {
        get;
        set
        {
            field = value;
            MostRise = MathF.Tan(value * (MathF.PI / 180f));
        }
    }

    /// <summary>How much the steepest ground that it walks on rises for each unit.</summary>
    public float MostRise { get; private set; }

    public float PushForce { get; set; }
}
