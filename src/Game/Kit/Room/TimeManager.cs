using Drovane.Services;

namespace Drovane.Kit;

/// <summary>Time in the room goes at another pace for a while. Endless: until the next one.</summary>
public readonly record struct TimeScaleEvent(float Scale, float Seconds, bool Lerp = false, bool IsEndless = false);

/// <summary>
/// Asks for the pace of time that the room's events want: a moment of standstill for a hard hit, slow motion for a last one.
/// </summary>
public class TimeManager : Component, IPauseProvider, IHear<TimeScaleEvent>, IHear<FreezeFrame>
{
    private TimeScaleEvent _present;
    private float _presentLeft;
    private double _frozenUntil;

    [Authored("The pace when nothing happens.")] public float NormalTimeScale { get; set; } = 1f;

    [Authored("Glides from one pace to another.")] public bool Lerp { get; set; }

    [Authored("How fast it does, in paces a second.")] public float LerpSpeed { get; set; } = 5f;

    public bool IsPaused => false;

    public float RequestedTimeScale { get; private set; } = 1f;

    void IHear<TimeScaleEvent>.Hear(in TimeScaleEvent e)
    {
        _present = e;
        _presentLeft = e.IsEndless ? float.PositiveInfinity : e.Seconds;
    }

    void IHear<FreezeFrame>.Hear(in FreezeFrame e) => _frozenUntil = Math.Max(_frozenUntil, Time.Real + e.Seconds);

    protected override void OnEnabled()
    {
        RequestedTimeScale = NormalTimeScale;
        S.PauseService?.RegisterPauseProvider(this);
    }

    protected override void OnDisabled() => S.PauseService?.UnregisterPauseProvider(this);

    // Counts real seconds, since the time it slows is the room's. Those of a pause are nobody's.
    protected override void OnUpdate(float seconds)
    {
        var isChanged = _presentLeft > 0f;
        if (S.PauseService is not { IsGamePaused: true })
            _presentLeft -= Time.RealDelta;
        var wanted = isChanged ? _present.Scale : NormalTimeScale;
        if (Time.Real < _frozenUntil)
            RequestedTimeScale = 0f;
        else if (isChanged ? _present.Lerp : Lerp)
        {
            var step = LerpSpeed * Time.RealDelta;
            RequestedTimeScale += Math.Clamp(wanted - RequestedTimeScale, -step, step);
        }
        else
            RequestedTimeScale = wanted;
    }
}
