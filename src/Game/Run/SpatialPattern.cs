namespace Drovane.Run;

public enum PatternType
{
    Sine = 0,
}

/// <summary>The measures of a pattern.</summary>
public sealed class SpatialPatternParameters : Definition
{
    [Authored("How far it swings to either side.")] public float SineAmplitude { get; set; }

    [Authored("Length of one swing.")] public float SineWavelength { get; set; }

    [Authored("Begins downwards.")] public bool Invert { get; set; }
}

/// <summary>A way through the room that repeats itself, for flyers and shots.</summary>
public abstract class SpatialPattern
{
    protected Vector2 Origin { get; private set; }

    protected bool IsReversed { get; private set; }

    /// <summary>Null for a type that has none.</summary>
    public static SpatialPattern? Create(PatternType type, SpatialPatternParameters parameters) =>
        type == PatternType.Sine ? new SineSpatialPattern(parameters) : null;

    public virtual void Initialize(Vector2 origin, bool isReversed) => (Origin, IsReversed) = (origin, isReversed);

    public void ReverseDirection() => IsReversed = !IsReversed;

    /// <summary>Where it leads in this frame, and in which direction.</summary>
    public abstract (Vector2 Position, Vector2 Direction) Update(float x, float speed);
}

/// <summary>A wave along the floor.</summary>
public sealed class SineSpatialPattern(SpatialPatternParameters parameters) : SpatialPattern
{
    private const float Drop = 0.1f;
    private const float DefaultWavelength = 5f;

    public override void Initialize(Vector2 origin, bool isReversed) => base.Initialize(origin - new Vector2(0f, Drop), isReversed);

    public override (Vector2 Position, Vector2 Direction) Update(float x, float speed)
    {
        if (parameters.SineWavelength < float.Epsilon)
        {
            S.Log.Warning("PatternProjectile wave length is zero!");
            parameters.SineWavelength = DefaultWavelength;
        }
        var length = parameters.SineWavelength;
        var swing = parameters.Invert ? -parameters.SineAmplitude : parameters.SineAmplitude;
        var passed = x - Origin.X;
        var direction = UtilsMath.Unit(new(IsReversed ? -length : length, swing * MathF.Cos(MathF.Tau * passed / length)));
        passed += direction.X * Time.Delta * speed;
        return (Origin + new Vector2(passed, swing * MathF.Sin(MathF.Tau * passed / length)), direction);
    }
}
