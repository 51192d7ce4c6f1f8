namespace Drovane.Engine;

/// <summary>The world's time: scaled for play, real for everything that runs on during a pause.</summary>
public static class Time
{
    /// <summary>Length of one game step before scaling.</summary>
    public const float Step = 1f / 60f;

    /// <summary>Scaled length of a physics step.</summary>
    public const float PhysicsStep = 0.02f;

    /// <summary>Scaled seconds of this step.</summary>
    public static float Delta { get; internal set; }

    /// <summary>Scaled seconds since the start: game time.</summary>
    public static double Now { get; internal set; }

    /// <summary>Unscaled seconds of this step.</summary>
    public static float RealDelta { get; internal set; }

    /// <summary>Unscaled seconds since the start, counted in steps.</summary>
    public static double Real { get; internal set; }

    /// <summary>How fast game time runs. Written by the pause service alone.</summary>
    public static float Scale { get; set; } = 1f;

    /// <summary>Number of the current step.</summary>
    public static long Frame { get; internal set; }

    public static IClock Clock { get; set; } = new SystemClock();
}
