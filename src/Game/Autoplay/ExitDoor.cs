/*
 * Gives the position of the first exit found, or null without one.
 */
using Drovane.Run.Rooms;

namespace Drovane.Autoplay;

internal static class ExitDoor
{
    public static Vector2? Find() => Scenes.First<IExit>()?.Position;
}
