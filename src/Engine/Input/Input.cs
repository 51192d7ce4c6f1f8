namespace Drovane.Engine;

public enum InputDevice
{
    Keyboard,
    Mouse,
    Gamepad,
    Touch,
}

/// <summary>Keyboard, mouse, gamepad and touches of this step.</summary>
public static class Input
{
    /// <summary>How far a stick is pushed when it counts as a key.</summary>
    private const float StickAsKey = 0.5f;
    private const float MouseMoved = 3f;

    private static InputState _now = new();
    private static InputState _before = new();

    /// <summary>Where input comes from. Null: nothing is ever pressed.</summary>
    public static IInputSource? Source { get; set; }

    /// <summary>Where the pointer is, in canvas units.</summary>
    public static Vector2 Pointer => _now.Pointer;

    /// <summary>Turns of the mouse wheel in this step, up is positive.</summary>
    public static float Wheel => _now.Wheel;

    /// <summary>What was typed in this step. A back step comes as '\b'.</summary>
    public static string Typed => _now.Typed;

    public static IReadOnlyList<Touch> Touches => _now.Touches;

    /// <summary>What the player used last.</summary>
    public static InputDevice LastDevice { get; private set; } = InputDevice.Mouse;

    /// <summary>Somebody has touched the screen since the game was started.</summary>
    public static bool WasTouched { get; private set; }

    /// <summary>The player steers by keys or gamepad: the pointer is hidden, and touches nothing.</summary>
    public static bool IsByKeys => LastDevice is InputDevice.Keyboard or InputDevice.Gamepad;

    /// <summary>In this step the gamepad that was played with has gone: unplugged, or its battery is empty.</summary>
    public static bool LostGamepad => _before.HasGamepad && !_now.HasGamepad && LastDevice == InputDevice.Gamepad;

    /// <summary>Enter then belongs to the window.</summary>
    internal static bool IsAltDown => IsDown(Key.LeftAlt) || IsDown(Key.RightAlt);

    public static bool IsDown(Key key) => _now[key];

    public static bool WentDown(Key key) => _now[key] && !_before[key];

    /// <summary>Whether any key of an action is held, such as "Jump".</summary>
    public static bool IsDown(string action) => AnyOf(action, _now);

    public static bool WentDown(string action) => AnyOf(action, _now) && !AnyOf(action, _before);

    public static bool WentUp(string action) => !AnyOf(action, _now) && AnyOf(action, _before);

    /// <summary>A stick of the gamepad, 0 the left one: length at most 1, up is positive.</summary>
    public static Vector2 Stick(int index) => index == 0 ? _now.LeftStick : _now.RightStick;

    /// <summary>The key that went down in this step, for choosing the keys of an action; None if there was none.</summary>
    public static Key Pressed
    {
        get
        {
            for (var key = Key.None + 1; key <= Key.StickDown; key++)
                if (WentDown(key))
                    return key;

            return Key.None;
        }
    }

    /// <summary>Shakes the gamepad.</summary>
    public static void Rumble(float seconds) => Source?.Rumble(seconds);

    internal static void Read()
    {
        (_now, _before) = (_before, _now);
        _now.Clear(_before.Pointer);
        Source?.Read(_now);
        _now[Key.StickLeft] |= _now.LeftStick.X < -StickAsKey;
        _now[Key.StickRight] |= _now.LeftStick.X > StickAsKey;
        _now[Key.StickUp] |= _now.LeftStick.Y > StickAsKey;
        _now[Key.StickDown] |= _now.LeftStick.Y < -StickAsKey;
        NoteDevice();
    }

    /// <summary>Forgets what was pressed, for the next headless world.</summary>
    internal static void Reset()
    {
        Source = null;
        _now.Clear(default);
        _before.Clear(default);
        LastDevice = InputDevice.Mouse;
        WasTouched = false;
    }

    private static bool AnyOf(string action, InputState state)
    {
        foreach (var key in Actions.Find(action))
            if (state[key] && !(Ui.IsTyping && Writes(key)))
                return true;

        return false;
    }

    private static bool Writes(Key key) => key is < Key.F1 or (> Key.F12 and < Key.MouseLeft and not Key.Escape);

    private static void NoteDevice()
    {
        WasTouched |= _now.Touches.Count > 0;
        if (_now.Touches.Count > 0)
            LastDevice = InputDevice.Touch;
        else if (Vector2.DistanceSquared(_now.Pointer, _before.Pointer) > MouseMoved * MouseMoved || _now.Wheel != 0f)
            LastDevice = InputDevice.Mouse;
        if (Pressed is var key and not Key.None)
            LastDevice = key >= Key.ButtonA ? InputDevice.Gamepad : key >= Key.MouseLeft ? InputDevice.Mouse : InputDevice.Keyboard;
    }
}
