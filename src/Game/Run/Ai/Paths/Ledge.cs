namespace Drovane.Run.Ai;

/// <summary>A level stretch to stand on, with free room above it.</summary>
internal sealed record Ledge(float Left, float Right, float Y, bool IsPlank)
{
    /// <summary>Something stands at its left end, so nobody walks off there.</summary>
    public bool IsLeftShut { get; init; }

    public bool IsRightShut { get; init; }

    public float Middle => (Left + Right) / 2f;

    public float Width => Right - Left;

    /// <summary>Where one may stand, two steps apart.</summary>
    public IReadOnlyList<float> Places { get; } = [.. Enumerable.Range(0,
        (int)MathF.Max(1f, (Right - Left) / 2f)).Select(i => Left + 1f + i * 2f)];

    /// <summary>The place on it that is nearest to x, a little inside the edge.</summary>
    public float Clamp(float x)
    {
        var inside = MathF.Min(0.5f, Width / 2f);
        return Math.Clamp(x, Left + inside, Right - inside);
    }

    /// <summary>How far apart two ledges are sideways; 0 when one is above the other.</summary>
    public float Gap(Ledge other) => MathF.Max(0f, MathF.Max(other.Left - Right, Left - other.Right));
}
