namespace Drovane.Engine;

/// <summary>How a movement gathers and loses speed. Each family comes as In, Out and InOut.</summary>
public enum Ease
{
    Linear,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InBounce, OutBounce, InOutBounce,
    InBack, OutBack, InOutBack,
}

public static class EaseExtensions
{
    private const float Overshoot = 1.70158f;

    /// <summary>The share of the way done after that share of the time.</summary>
    public static float At(this Ease ease, float t)
    {
        if (ease == Ease.Linear)
            return t;

        var (family, way) = Math.DivRem((int)ease - 1, 3);
        return way switch
        {
            0 => In(family, t),
            1 => 1f - In(family, 1f - t),
            _ => t < 0.5f ? In(family, t * 2f) / 2f : 1f - In(family, 2f - t * 2f) / 2f,
        };
    }

    private static float In(int family, float t) => family switch
    {
        0 => t * t,
        1 => t * t * t,
        2 => t * t * t * t * t,
        3 => (MathF.Pow(1024f, t) - 1f) / 1023f,
        4 => 1f - Bounce(1f - t),
        _ => t * t * ((Overshoot + 1f) * t - Overshoot),
    };

    // A ball that lands at 1 after four falls, each from a quarter of the height before.
    private static float Bounce(float t)
    {
        const float first = 1f / 2.75f;
        var (middle, floor) = t < first ? (0f, 0f)
            : t < 2f * first ? (1.5f * first, 0.75f)
            : t < 2.5f * first ? (2.25f * first, 0.9375f)
            : (2.625f * first, 0.984375f);
        return 7.5625f * (t - middle) * (t - middle) + floor;
    }
}
