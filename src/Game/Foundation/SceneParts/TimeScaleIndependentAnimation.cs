namespace Drovane.Foundation;

/// <summary>Plays the clips of its object on real time, so that they run on while the game stands.</summary>
public sealed class TimeScaleIndependentAnimation : Component
{
    private ClipPlayer _clips = null!;
    private Action? _completionHandler;

    /// <summary>Plays a clip from its start and calls once when it has ended.</summary>
    public void Play(string stateName, Action? completionHandler = null)
    {
        _completionHandler = completionHandler;
        _clips.Play(stateName);
    }

    protected override void OnCreated()
    {
        _clips = Require<ClipPlayer>();
        _clips.Real = true;
    }

    protected override void OnUpdate(float seconds)
    {
        if (_clips.IsPlaying || _completionHandler is not { } completed)
            return;

        _completionHandler = null;
        completed();
    }
}
