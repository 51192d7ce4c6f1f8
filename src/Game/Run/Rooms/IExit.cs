namespace Drovane.Run.Rooms;

/// <summary>Where a room is left.</summary>
public interface IExit
{
    Vector2 Position { get; }
}
