using Drovane.Kit;
using Drovane.Services;

namespace Drovane.Run.Flow;

/// <summary>Changes the speed of the game for a moment of real time. Played again meanwhile, the moment begins anew.</summary>
public abstract class TimeScaleFeedback : Feedback, IPauseProvider
{
    private float _elapsed = float.PositiveInfinity;

    [Authored("Seconds of real time that it lasts.")] public float Duration { get; init; } = 1f;

    public bool IsPaused => false;

    public float RequestedTimeScale { get; private set; } = 1f;

    public override void Play(Vector2 position, float intensity)
    {
        _elapsed = 0f;
        RequestedTimeScale = ScaleAt(0f);
        S.PauseService?.RegisterPauseProvider(this);
    }

    /// <param name="share">Of the moment that has passed, from 0 to 1.</param>
    protected abstract float ScaleAt(float share);

    protected override void OnUpdate(float seconds)
    {
        if (_elapsed >= Duration)
            return;

        _elapsed += Time.RealDelta;
        RequestedTimeScale = ScaleAt(Math.Min(_elapsed / Duration, 1f));
        if (_elapsed >= Duration)
            S.PauseService?.UnregisterPauseProvider(this);
    }

    protected override void OnDisabled()
    {
        if (_elapsed < Duration)
            S.PauseService?.UnregisterPauseProvider(this);
        _elapsed = float.PositiveInfinity;
    }
}

/// <summary>Lets the speed follow a curve.</summary>
public sealed class TimeScaleLerpFeedback : TimeScaleFeedback
{
    [Authored("The speed over the moment, from 0 to 1.", Required = true)] public Curve TimeScaleLerp { get; init; } = null!;

    [Authored("Times this.")] public float TimeScaleScalar { get; init; } = 1f;

    [Authored("Only when nobody is left to fight.")] public bool EnableOnlyWithLastEnemy { get; init; }

    public override void Play(Vector2 position, float intensity)
    {
        if (!EnableOnlyWithLastEnemy || DrovaneLevelManager.Instance is not { Enemies.Count: > 0 })
            base.Play(position, intensity);
    }

    protected override float ScaleAt(float share) => TimeScaleLerp.At(share) * TimeScaleScalar;
}

/// <summary>Holds one speed.</summary>
public sealed class TimeScaleToggleFeedback : TimeScaleFeedback
{
    [Authored("That speed.")] public float TargetTimeScale { get; init; } = 1f;

    protected override float ScaleAt(float share) => TargetTimeScale;
}
