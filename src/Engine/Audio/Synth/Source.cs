namespace Drovane.Engine;

/// <summary>What a layer sounds like before filter and loudness.</summary>
internal abstract class Source
{
    /// <summary>Adds the next samples.</summary>
    public abstract void Fill(Span<float> block, float seconds);

    /// <summary>Fast at first, then settling: how struck things fall.</summary>
    public static float Glide(float from, float to, float part)
    {
        if (part >= 1f || from == to)
            return to;

        var rest = 1f - part;
        return from * MathF.Pow(to / from, 1f - rest * rest);
    }
}
