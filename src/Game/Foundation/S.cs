namespace Drovane.Foundation;

/// <summary>
/// Short ways to the game's services. Each area adds its own in a file <c>S.Area.cs</c>.
/// A service that isn't registered is null: ask before using one that may be switched off.
/// </summary>
public static partial class S
{
    private static T Get<T>() where T : class, IService => ServiceLocator.Get<T>()!;
}
