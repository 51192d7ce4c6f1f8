namespace Drovane.Engine;

public enum InputDevice
{
    Keyboard,
    Mouse,
    Gamepad,
    Touch,
}

/// <summary>A finger on the screen, in canvas units.</summary>
public readonly record struct Touch(int Id, Vector2 Position);

/// <summary>Keyboard, mouse, gamepad and touches of this step.</summary>
public static class Input
{
    /// <summary>Where the pointer is, in canvas units.</summary>
    public static Vector2 Pointer => default;

    /// <summary>Turns of the mouse wheel in this step, up is positive.</summary>
    public static float Wheel => 0f;

    /// <summary>What was typed in this step.</summary>
    public static string Typed => "";

    public static IReadOnlyList<Touch> Touches => [];

    /// <summary>What the player used last.</summary>
    public static InputDevice LastDevice => InputDevice.Keyboard;

    public static bool IsDown(Key key) => false;

    public static bool WentDown(Key key) => false;

    public static bool WentUp(Key key) => false;

    /// <summary>The same for an action of content/input.xml, such as "Jump".</summary>
    public static bool IsDown(string action) => false;

    public static bool WentDown(string action) => false;

    public static bool WentUp(string action) => false;

    /// <summary>A stick of the gamepad, 0 the left one: length at most 1, up is positive.</summary>
    public static Vector2 Stick(int index) => default;

    /// <summary>Shakes the gamepad.</summary>
    public static void Rumble(float seconds) { }

    internal static void Read() { }
}
