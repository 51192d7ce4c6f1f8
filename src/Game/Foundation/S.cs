namespace Drovane.Foundation;

/// <summary>Short ways to the game's services.</summary>
public static partial class S
{
}
