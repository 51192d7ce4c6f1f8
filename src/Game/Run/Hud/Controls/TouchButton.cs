using Drovane.Kit;

namespace Drovane.Run.Hud;

/// <summary>A button on the screen that makes the hero jump for as long as a finger is on it.</summary>
public sealed class TouchButton : Component
{
    protected override void OnPointerDown(PointerEvent e) => Hold(true);

    protected override void OnPointerUp(PointerEvent e) => Hold(false);

    protected override void OnDisabled() => Hold(false);

    private static void Hold(bool isHeld)
    {
        if (InputManager.Instance is { } input)
            input.Jump.IsHeld = isHeld;
    }
}
