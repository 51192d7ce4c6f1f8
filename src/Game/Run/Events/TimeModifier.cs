using Drovane.Kit;

namespace Drovane.Run.Events;

/// <summary>Slows time for a moment when any fighter runs into it. Once.</summary>
public sealed class TimeModifier : Component
{
    private bool _isUsed;

    [Authored("Appears as it is used.")] public SceneObject? Effect { get; init; }

    [Authored("The pace of time.")] public float TimeSpeed { get; init; } = 0.5f;

    [Authored("Real seconds.")] public float Duration { get; init; } = 1f;

    protected override void OnTouchBegin(Collider other)
    {
        if (_isUsed || other.Get<Character>() is null)
            return;

        _isUsed = true;
        Effect?.Copy(at: Position);
        Get<Picture>()?.Visible = false;
        Run(ChangeTime());
    }

    private IEnumerator<Wait> ChangeTime()
    {
        Bus.Raise(new TimeScaleEvent(TimeSpeed, Duration));
        GuiManager.Instance?.SetTimeSplash(true);
        yield return Wait.Seconds(Duration * TimeSpeed);

        GuiManager.Instance?.SetTimeSplash(false);
        Object.Active = false;
    }
}
