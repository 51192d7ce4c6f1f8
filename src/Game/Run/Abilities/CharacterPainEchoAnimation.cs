using Drovane.Run.Combat;

namespace Drovane.Run.Abilities;

/// <summary>Tentacles that show for a moment when their fighter is hit.</summary>
public sealed class CharacterPainEchoAnimation : Component
{
    private Health? _health;
    private float _left;

    [Authored("What is shown.", Required = true)] public Animator TentacleAnimator { get; init; } = null!;

    [Authored("For how long.")] public float DisableTime { get; init; } = 1f;

    protected override void OnCreated()
    {
        _health = GetAbove<Health>();
        TentacleAnimator.Object.Active = false;
    }

    protected override void OnEnabled()
    {
        if (_health is not null)
            _health.OnHit += OnHit;
    }

    protected override void OnDisabled()
    {
        if (_health is not null)
            _health.OnHit -= OnHit;
    }

    protected override void OnUpdate(float seconds)
    {
        if (_left <= 0f)
            return;

        _left = _health is { CurrentHealth: > 0 } ? _left - seconds : 0f;
        if (_left <= 0f)
            TentacleAnimator.Object.Active = false;
    }

    private void OnHit()
    {
        TentacleAnimator.Object.Active = true;
        TentacleAnimator.Play("Tentacles_Idle");
        _left = DisableTime;
    }
}
