namespace Drovane.Run.Weapons;

/// <summary>The line that shows where a weapon points.</summary>
public interface ILaserSight
{
    /// <summary>The way that its shots will take: where to, and how far.</summary>
    IReadOnlyList<(Vector2 Direction, float Length)> Bounces { get; }

    /// <summary>Shows it or not.</summary>
    void LaserActive(bool isActive);

    /// <summary>From now on the line hurts.</summary>
    void EnableLaserPointer(float tickInterval, int damage);
}
