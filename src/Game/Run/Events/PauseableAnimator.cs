namespace Drovane.Run.Events;

/// <summary>Holds the animator on its object for a while whenever a bonus block lets something out.</summary>
public sealed class PauseableAnimator : Component, IHear<BonusObjectSpawned>
{
    private Animator _animator = null!;
    private float _secondsLeft;

    [Authored("Seconds that it stands still.")] public float PauseDuration { get; init; } = 3f;

    void IHear<BonusObjectSpawned>.Hear(in BonusObjectSpawned e)
    {
        _secondsLeft = PauseDuration;
        _animator.Enabled = false;
    }

    protected override void OnCreated() => _animator = Require<Animator>();

    protected override void OnUpdate(float seconds)
    {
        if (_secondsLeft > 0f && (_secondsLeft -= seconds) <= 0f)
            _animator.Enabled = true;
    }
}
