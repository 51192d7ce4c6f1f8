namespace Drovane.Run.Weapons;

/// <summary>The line that shows where a weapon points.</summary>
public interface ILaserSight
{
    /// <summary>From now on the line hurts.</summary>
    void EnableLaserPointer(float tickInterval, int damage);
}
