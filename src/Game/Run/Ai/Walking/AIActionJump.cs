using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>Jumps, with rests between. Done when it has landed for the last time.</summary>
public sealed class AIActionJump : AIAction, IEnding
{
    private JumpAbility _jump = null!;
    private int _left;
    private double _nextAt;
    private bool _isInAir;

    [Authored("Jumps each time this state begins.")] public int Times { get; init; } = 1;

    [Authored("Seconds on the ground between two.")] public float RestSeconds { get; init; } = 0.5f;

    public bool IsDone => _left == 0 && !_isInAir;

    protected override void Initialization() =>
        _jump = Character.FindAbility<JumpAbility>() ?? throw new InvalidOperationException($"{Object.Path} can't jump");

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _left = Times;
        _nextAt = 0d;
        _isInAir = false;
    }

    protected internal override void PerformAction()
    {
        if (_isInAir)
        {
            // It may have landed long ago, while it was stunned.
            if (!Controller.State.IsGrounded)
                return;

            (_isInAir, _nextAt) = (false, Time.Now + RestSeconds);
        }
        if (_left == 0 || Time.Now < _nextAt || !_jump.CanJump || !Controller.State.IsGrounded)
            return;

        _jump.JumpStart();
        (_left, _isInAir) = (_left - 1, true);
    }
}
