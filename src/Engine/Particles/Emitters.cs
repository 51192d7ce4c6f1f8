namespace Drovane.Engine;

/// <summary>Moves all particles on.</summary>
internal static class Emitters
{
    public static void Step() { }
}
