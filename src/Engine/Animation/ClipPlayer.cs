namespace Drovane.Engine;

/// <summary>
/// Plays one clip at a time on its object and what lies below. The last pose stays until another clip moves the same parts.
/// </summary>
public sealed class ClipPlayer : Component, IMoving, IWaitable
{
    [Authored("What it can play.")] public List<Clip> Clips { get; init; } = [];
    [Authored("Plays the first clip whenever it is switched on.")] public bool Auto { get; init; } = true;
    [Authored("How fast; 1 is normal.")] public float Pace { get; set; } = 1f;
    [Authored("On real time it moves during a pause. Left out: on a canvas, not in the room.")] public bool? Real { get; set; }

    private readonly List<ClipBinding> _known = [];
    private Rig? _rig;
    private Pose[] _poses = [];
    private ClipBinding? _clip;
    private float _time;
    private bool _isReal;

    public bool IsPlaying { get; private set; }

    /// <summary>How much of the clip is done, 0 to 1.</summary>
    public float Progress => _clip is { Clip.Seconds: > 0f } clip ? _time / clip.Clip.Seconds : IsPlaying ? 0f : 1f;

    bool IWaitable.IsDone => !IsPlaying;

    /// <summary>Starts a clip, the first one if none is named.</summary>
    public void Play(string name = "")
    {
        if (Find(name) is not { } clip)
            return;

        _clip = clip;
        _time = 0f;
        IsPlaying = true;
        Show();
    }

    /// <summary>Stands still where it is.</summary>
    public void Stop() => IsPlaying = false;

    /// <summary>Seconds of a clip; 0 if there is none of that name.</summary>
    public float Length(string name = "") => Clips.Find(c => name.Length == 0 || c.Name == name)?.Seconds ?? 0f;

    /// <summary>Poses everything as at that moment of a clip, without playing it.</summary>
    public void Sample(string name, float time)
    {
        if (Find(name) is not { } clip)
            return;

        _clip = clip;
        _time = time;
        IsPlaying = false;
        Show();
    }

    /// <summary>Jumps to the end. What the clip still had to call is called.</summary>
    public void Finish()
    {
        if (!IsPlaying || _clip is not { } clip)
            return;

        var from = _time;
        IsPlaying = false;
        _time = clip.Clip.Seconds;
        Show();
        clip.CallRest(from);
    }

    void IMoving.Move()
    {
        if (!IsPlaying || _clip is not { } clip)
            return;

        _time = clip.Advance(_time, (_isReal ? Time.RealDelta : Time.Delta) * Pace);
        // A call may have started another clip.
        if (clip != _clip)
            return;

        if (!clip.Clip.Loop && _time >= clip.Clip.Seconds)
            IsPlaying = false;
        Show();
    }

    protected override void OnEnabled()
    {
        _isReal = Real ?? Motion.IsReal(Object);
        Motion.Add(this);
        if (Auto && Clips.Count > 0)
            Play();
    }

    protected override void OnDisabled()
    {
        IsPlaying = false;
        Motion.Remove(this);
    }

    private ClipBinding? Find(string name)
    {
        if (_rig is null || _rig.IsStale)
        {
            _rig = new Rig(Object);
            _known.Clear();
        }
        foreach (var known in _known)
            if (name.Length == 0 ? known.Clip == Clips[0] : known.Clip.Name == name)
                return known;

        if (Clips.Find(c => name.Length == 0 || c.Name == name) is not { } clip)
        {
            Log.Warning($"ClipPlayer: {Object.Path} has no clip named '{name}'");
            return null;
        }

        var binding = new ClipBinding(clip, Object, _rig);
        _known.Add(binding);
        Array.Resize(ref _poses, _rig.Count);
        return binding;
    }

    private void Show()
    {
        _clip!.Clear(_poses);
        _clip.Pose(_time, _poses);
        _rig!.Apply(_poses);
    }
}
