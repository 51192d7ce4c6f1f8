namespace Drovane.Engine;

/// <summary>Baked pictures and letters side by side on a few textures. Works without a window too: then nothing is uploaded.</summary>
internal static class Atlas
{
    /// <summary>One white pixel, for plain colours.</summary>
    public static Region White { get; }

    /// <summary>Pixels of the screen for one canvas unit.</summary>
    public static float PixelsPerUnit { get; } = 1f;

    /// <summary>Counts up when all regions became void, as after a resize: whoever keeps some asks anew.</summary>
    public static int Generation { get; }

    /// <summary>Takes pixels in, red, green, blue and alpha with alpha multiplied in.</summary>
    public static Region Add(int width, int height, ReadOnlySpan<byte> pixels) => default;
}
