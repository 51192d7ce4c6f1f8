namespace Drovane.Autoplay;

/// <summary>Where a room is left.</summary>
public interface IExit
{
    Vector2 Position { get; }
}

internal static class ExitDoor
{
    public static Vector2? Find() => Scenes.First<IExit>()?.Position;
}
