namespace Drovane.Foundation;

/// <summary>
/// Short ways to the game's services. Each area adds its own in a file <c>S.Area.cs</c>.
/// The type tells which may be missing in the running game. The others are there once it stands; whoever runs earlier, or without a game,
/// asks <see cref="Maybe"/>.
/// </summary>
public static partial class S
{
    private static T Get<T>() where T : class, IService => ServiceLocator.Get<T>()!;
}
