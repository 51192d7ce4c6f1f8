namespace Drovane.Engine;

/// <summary>Random numbers for everything that need not be repeatable. Runs have seeded generators of their own.</summary>
public static class Rng
{
#pragma warning disable RS0030 // the one place that uses it
    public static Random Source { get; set; } = Random.Shared;
#pragma warning restore RS0030

    /// <summary>0 up to and including 1.</summary>
    public static float Value => (float)Source.NextDouble();

    /// <summary>A whole number from <paramref name="from"/>, below <paramref name="below"/>.</summary>
    public static int Range(int from, int below) => below <= from ? from : Source.Next(from, below);

    public static float Range(float from, float to) => from + (to - from) * Value;

    /// <summary>For a generator of one's own. Unlike the clock, it follows <c>--seed</c>.</summary>
    public static int Seed() => Source.Next();

    public static bool Chance(double probability) => Source.NextDouble() < probability;

    /// <summary>A point in the unit disc.</summary>
    public static Vector2 InCircle() => Direction() * MathF.Sqrt(Value);

    public static Vector2 Direction() => FromAngle(Value * MathF.Tau);

    /// <summary>The x and y of a point on the unit sphere: shorter than 1 more often than not.</summary>
    public static Vector2 OnSphere()
    {
        var height = Range(-1f, 1f);
        return Direction() * MathF.Sqrt(1f - height * height);
    }

    public static void Shuffle<T>(IList<T> list)
    {
        for (var i = list.Count - 1; i > 0; i--)
        {
            var other = Range(0, i + 1);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    public static T Pick<T>(IReadOnlyList<T> list) => list[Range(0, list.Count)];

    private static Vector2 FromAngle(float radians) => new(MathF.Cos(radians), MathF.Sin(radians));
}
