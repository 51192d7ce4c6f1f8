namespace Drovane.Kit;

public enum ButtonState
{
    Off = 0,
    ButtonDown = 1,
    ButtonPressed = 2,
    ButtonUp = 3,
}

/// <summary>A button of the game, whatever presses it.</summary>
public sealed class GameButton
{
    public ButtonState State { get; private set; }

    /// <summary>Held by something on the screen.</summary>
    public bool IsHeld { get; set; }

    public bool IsDown => State is ButtonState.ButtonDown or ButtonState.ButtonPressed;

    /// <summary>Once a frame, with what keyboard and gamepad say.</summary>
    internal void Read(bool isDown)
    {
        var wasDown = IsDown;
        State = isDown || IsHeld
            ? wasDown ? ButtonState.ButtonPressed : ButtonState.ButtonDown
            : wasDown ? ButtonState.ButtonUp : ButtonState.Off;
    }
}

/// <summary>What the player wants the hero to do. Keys, gamepad and the controls on the screen all feed it.</summary>
[Order(-300)]
public class InputManager : Component
{
    private bool _isJumpTapped;

    public static InputManager? Instance { get; private set; }

    [Authored("How far a stick must lean to count.")] public Vector2 Threshold { get; init; } = new(0.3f, 0.5f);

    [Authored("The controls on the screen move the hero; keys and sticks don't.")] public bool IsMobile { get; set; }

    /// <summary>Where to: length at most 1 on each axis, up is positive.</summary>
    public Vector2 PrimaryMovement { get; set; }

    public GameButton Jump { get; } = new();

    /// <summary>No key is bound to it: the hero shoots by itself.</summary>
    public GameButton Shoot { get; } = new();

    public GameButton Reload { get; } = new();

    public GameButton SwitchWeapon { get; } = new();

    protected override void OnEnabled() => Instance = this;

    protected override void OnDisabled()
    {
        if (Instance == this)
            Instance = null;
    }

    // A hard hit stops the room for as long as a tap lasts. What happens to the buttons meanwhile counts right after it.
    protected override void OnUpdate(float seconds)
    {
        ReadMovement();
        _isJumpTapped |= Input.WentDown("Jump");
        if (seconds > 0f || S.PauseService is { IsGamePaused: true })
            ReadButtons();
    }

    /// <summary>Takes the movement from keys and sticks, unless the controls on the screen have it.</summary>
    public void ReadMovement()
    {
        if (!IsMobile)
            PrimaryMovement = ReadKeysAndStick();
    }

    protected static Vector2 ReadKeysAndStick()
    {
        var keys = new Vector2(Axis("Left", "Right"), Axis("Down", "Up"));
        return keys != Vector2.Zero ? keys : Input.Stick(0);
    }

    protected virtual void ReadButtons()
    {
        Jump.Read(Input.IsDown("Jump") || _isJumpTapped);
        _isJumpTapped = false;
        Shoot.Read(false);
        Reload.Read(Input.IsDown("Reload"));
        SwitchWeapon.Read(Input.IsDown("SwitchWeapon"));
    }

    private static float Axis(string less, string more) => (Input.IsDown(more) ? 1f : 0f) - (Input.IsDown(less) ? 1f : 0f);
}
