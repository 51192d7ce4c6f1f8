namespace Drovane.Engine;

/// <summary>Keyboard, mouse, gamepad and touches of this step.</summary>
public static class Input
{
    internal static void Read() { }
}
