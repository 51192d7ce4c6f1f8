namespace Drovane.Run.Combat;

/// <summary>Why a fighter is faster or slower than it was made.</summary>
public enum PaceReason
{
    Stats,

    /// <summary>A perk or a colleague hurries it for a while.</summary>
    Haste,

    /// <summary>Its own doing.</summary>
    Mood,

    /// <summary>The hero has nobody to shoot at, so it comes out.</summary>
    Quiet,

    /// <summary>What it holds.</summary>
    Weapon,

    /// <summary>What chills, stops or drives it.</summary>
    Status,

    /// <summary>The fight is over, and only the way to the door is left.</summary>
    WayOut,
}
