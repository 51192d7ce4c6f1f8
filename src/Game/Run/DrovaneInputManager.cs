using Drovane.Kit;
using Drovane.Run.Flow;

namespace Drovane.Run;

/// <summary>Lets keys and stick lead beside the controls on the screen, and tells the run when a stick does for the first time.</summary>
public sealed class DrovaneInputManager : InputManager
{
    private bool _isControllerDetected;
    private bool _wasLed;

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        LeadBesideScreen();
        if (_isControllerDetected || Input.Stick(0) == Vector2.Zero)
            return;

        _isControllerDetected = true;
        (Maybe.GameStateManager?.CurrentState as CoreGameState)?.SetControllerDetected();
    }

    // Whoever touches the screen meanwhile still holds them. When they are let go they count once more, so that the hero stops.
    private void LeadBesideScreen()
    {
        var movement = ReadKeysAndStick();
        var isLed = movement != Vector2.Zero;
        if (IsMobile && (isLed || _wasLed))
            PrimaryMovement = movement;
        _wasLed = isLed;
    }
}
