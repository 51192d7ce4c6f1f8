namespace Drovane.Engine;

/// <summary>Moves tweens, clips and animators on.</summary>
internal static class Motion
{
    public static void Step() { }
}
