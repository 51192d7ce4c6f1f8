using Drovane.Kit;
using Drovane.Run.Flow;

namespace Drovane.Run;

/// <summary>Tells the run when a stick leads the hero for the first time.</summary>
public sealed class DrovaneInputManager : InputManager
{
    private bool _isControllerDetected;

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (_isControllerDetected || Input.Stick(0) == Vector2.Zero)
            return;

        _isControllerDetected = true;
        (Maybe.GameStateManager?.CurrentState as CoreGameState)?.SetControllerDetected();
    }
}
