namespace Drovane.Engine;

/// <summary>A finger on the screen, in canvas units.</summary>
public readonly record struct Touch(int Id, Vector2 Position);

/// <summary>What is pressed and where the pointer is, at one step.</summary>
public sealed class InputState
{
    private readonly bool[] _down = new bool[Enum.GetValues<Key>().Length];

    public bool this[Key key]
    {
        get => _down[(int)key];
        set => _down[(int)key] = value;
    }

    /// <summary>In canvas units.</summary>
    public Vector2 Pointer { get; set; }

    /// <summary>Turns of the wheel since the last step, up is positive.</summary>
    public float Wheel { get; set; }

    public string Typed { get; set; } = "";

    public Vector2 LeftStick { get; set; }

    public Vector2 RightStick { get; set; }

    public bool HasGamepad { get; set; }

    public List<Touch> Touches { get; } = [];

    /// <summary>Nothing pressed; the pointer stays where it was.</summary>
    internal void Clear(Vector2 pointer)
    {
        Array.Clear(_down);
        Touches.Clear();
        Pointer = pointer;
        Wheel = 0f;
        Typed = "";
        LeftStick = default;
        RightStick = default;
        HasGamepad = false;
    }
}

/// <summary>Where input comes from: the window, or a script.</summary>
public interface IInputSource
{
    /// <summary>Fills in what holds now. Nothing is pressed before.</summary>
    void Read(InputState state);

    /// <summary>Shakes the gamepad, if there is one.</summary>
    void Rumble(float seconds) { }
}
