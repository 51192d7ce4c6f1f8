using Drovane.Kit;

namespace Drovane.Run.Abilities;

/// <summary>Flies on where a slope threw it, until it meets something.</summary>
public sealed class CharacterSlopeJump : CharacterAbility
{
    private const int LaunchFrames = 5;

    private CharacterJump? _jump;
    // Beside the runner's own speed, which steering evens out.
    private float _force;
    private int _launchLeft;
    private bool _isFlying;

    public void SlopeJump(Vector2 direction, float force) => (_force, _launchLeft, _isFlying) = (direction.X * force, LaunchFrames, true);

    protected override void Initialization() => _jump = Character.FindAbility<CharacterJump>();

    protected internal override void ProcessAbility()
    {
        if (!_isFlying)
            return;

        if (_launchLeft > 0)
        {
            _launchLeft--;
            Controller.AddAdditionalForce(new(_force, 0f));
            _jump?.SetJumpState();
        }
        else if (Controller.State is { HasCollisions: false, JustGotGrounded: false })
            Controller.AddAdditionalForce(new(_force, 0f));
        else
        {
            Controller.SetForceHorizontal(0f);
            _isFlying = false;
        }
    }

    protected internal override void ResetAbility() => _isFlying = false;
}
