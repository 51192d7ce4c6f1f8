namespace Drovane.Kit;

/// <summary>The layers that fighters stand on and run into.</summary>
public static class PlatformLayers
{
    /// <summary>Passed from below and from the sides, stood on from above.</summary>
    public static readonly LayerMask OneWay =
        LayerMask.Of("OneWayPlatforms, MovingOneWayPlatforms, OneWayPlatformsPlayerOnly, MovingOneWayPlatformsPlayerOnly");

    /// <summary>Never moves, so it can neither push nor crush.</summary>
    public static readonly LayerMask Still = LayerMask.Of("Platforms, OneWayPlatforms, PlatformsPlayerOnly, OneWayPlatformsPlayerOnly");

    /// <summary>What stops every fighter.</summary>
    public static readonly LayerMask Usual =
        LayerMask.Of("Platforms, OneWayPlatforms, MovingPlatforms, MovingOneWayPlatforms, Pushables, ForceFieldPlatforms");
}
