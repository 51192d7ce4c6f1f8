/*
 * Works out in each late update which key to show for the device used last, and hides the cap
 * through its alpha when there is none. KeyOn picks the key, with Number before Action and Action
 * before the button above; NameOf shortens it for the label. The label is written only when the
 * key changes.
 */
namespace Drovane.Views;

/// <summary>On a cap: writes the key of an action on its label, as the device in use has it.</summary>
public sealed class KeyHint : Component
{
    private Label? _label;
    private Button? _button;
    private Key _shown;

    [Authored("The action. Left out: the key that presses, and only while it would press the button it stands on.")]
    public string? Action { get; set; }

    [Authored("In place of an action, a number key. A gamepad has none.")] public int Number { get; set; }

    protected override void OnStart() => (_label, _button) = (GetBelow<Label>(), Object.GetAbove<Button>());

    protected override void OnLateUpdate(float seconds)
    {
        var key = Input.LastDevice == InputDevice.Touch ? Key.None : KeyOn(gamepad: Input.LastDevice == InputDevice.Gamepad);
        Require<Widget>().Alpha = key == Key.None ? 0f : 1f;
        // While hidden, the old key and text are kept, so the same key can come back without being
        // written again.
        if (key == _shown || key == Key.None)
            return;

        _shown = key;
        _label!.Text = NameOf(key);
    }

    private static string NameOf(Key key) => key switch
    {
        Key.Escape => "Esc",
        Key.LeftShoulder => "LB",
        Key.RightShoulder => "RB",
        Key.LeftTrigger => "LT",
        Key.RightTrigger => "RT",
        >= Key.ButtonA and <= Key.ButtonY => key.ToString()["Button".Length..],
        >= Key.D0 and <= Key.D9 => key.ToString()[1..],
        _ => key.ToString(),
    };

    private Key KeyOn(bool gamepad)
    {
        // Meant for 1 to 9: 3 gives D3, which NameOf writes as "3".
        if (Number > 0)
            return gamepad ? Key.None : Key.D0 + Number;
        if (string.IsNullOrEmpty(Action))
            return _button is { Can: true } && Ui.Selected == _button ? gamepad ? Key.ButtonA : Key.Enter : Key.None;

        var keys = Actions.KeysOf(Action);
        for (var i = 0; i < keys.Count; i++)
            if (keys[i] >= Key.ButtonA == gamepad)
                return keys[i];

        return Key.None;
    }
}
