using Drovane.Kit;

namespace Drovane.Run.Hud;

/// <summary>Shows the controls on the screen to those who play by touch, the way the player wants them.</summary>
public sealed class TouchControls : Component
{
    // Locked controls lie lower, where thumbs rest.
    private const float LockedHeight = 0.65f;

    private bool _isHidden;

    [Authored("For the right hand, then for the left: the same controls the other way round.", Required = true)]
    public List<Widget> Sides { get; init; } = [];
    [Authored("Lie lower when the controls are locked.")] public List<Widget> ToMoveWhenLocked { get; init; } = [];
    [Authored("Everything that belongs to jumping.")] public List<Widget> JumpParts { get; init; } = [];
    [Authored("The sticks.")] public List<Widget> Joysticks { get; init; } = [];

    public void SetActive(bool isActive)
    {
        foreach (var part in Joysticks)
            part.Alpha = isActive ? 1f : 0f;
        ShowJump(isActive);
    }

    public void HideJump() => ShowJump(false);

    protected override void OnStart()
    {
        var prefs = S.PlayerPrefs;
        var side = prefs.GetBool("SettingsLeftHandedControls") ? 1 : 0;
        for (var i = 0; i < Sides.Count; i++)
            Sides[i].Visible = i == side;
        _isHidden = prefs.GetBool("SettingsHideControls");
        if (_isHidden)
            foreach (var part in Joysticks.Concat(JumpParts))
                part.Alpha = 0f;
        if (prefs.GetBool("SettingsLockControls"))
            foreach (var part in ToMoveWhenLocked)
                part.Bottom *= LockedHeight;
        Follow(InputDevice.Keyboard);
    }

    protected override void OnUpdate(float seconds) => Follow(Input.LastDevice);

    private void Follow(InputDevice device)
    {
        // The mouse may click on something in between.
        if (InputManager.Instance is not { } input || device == InputDevice.Mouse)
            return;

        input.IsMobile = device == InputDevice.Touch;
        Require<Widget>().Alpha = input.IsMobile ? 1f : 0f;
    }

    private void ShowJump(bool isShown)
    {
        foreach (var part in JumpParts)
            part.Visible = isShown;
    }
}
