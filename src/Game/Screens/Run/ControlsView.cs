namespace Drovane.Screens.Run;

/// <summary>Shows a new player the few keys that a run needs. Whoever tries one of them is on his way.</summary>
public sealed class ControlsView : ViewBase<ControlsViewModel>
{
    protected override void OnUpdate(float seconds)
    {
        if (IsOpen && !IsOpening && !IsClosing && (Input.WentDown("Left") || Input.WentDown("Right") || Input.WentDown("Jump")))
            Close();
    }
}

public sealed class ControlsViewModel : ViewModelBase
{
    public bool IsOnGamepad => Input.LastDevice == InputDevice.Gamepad;

    public string TextId => IsOnGamepad ? "Popup.Controls.Text.Gamepad" : "Popup.Controls.Text";
}
