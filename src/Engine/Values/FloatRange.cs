namespace Drovane.Engine;

/// <summary>Two bounds to pick a number between; a single number is a range of no width.</summary>
public readonly record struct FloatRange(float Min, float Max)
{
    public static implicit operator FloatRange(float value) => new(value, value);

    /// <summary>A random number within the bounds.</summary>
    public float Pick() => Min == Max ? Min : Rng.Range(Min, Max);

    public float At(float t) => Min + (Max - Min) * t;
}
