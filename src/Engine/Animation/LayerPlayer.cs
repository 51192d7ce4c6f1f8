namespace Drovane.Engine;

/// <summary>One layer of an animator: its present state, and the way over from the one before.</summary>
internal sealed class LayerPlayer(StateLayer layer)
{
    private const int None = -1;

    private readonly ClipBinding?[] _clips = new ClipBinding?[layer.States.Count];
    private int _state = None;
    private float _time;
    private float _blendLeft;
    private bool _isHeld;
    private bool _isDone;
    private bool _hasJustEnded;
    private Pose[] _shown = [];
    private Pose[] _before = [];

    public float Weight { get; set; } = layer.Weight;

    public string State => _state == None ? "" : layer.States[_state].Name;

    public float Length => Clip?.Clip.Seconds ?? 0f;

    /// <summary>Called once when the next clip that does not repeat has ended.</summary>
    public Action? AtEnd { get; set; }

    private ClipBinding? Clip => _state == None ? null : _clips[_state];

    public void Bind(SceneObject owner, Rig rig)
    {
        for (var i = 0; i < _clips.Length; i++)
            _clips[i] = layer.States[i].Clip is { } clip ? new ClipBinding(clip, owner, rig) : null;
    }

    /// <summary>All clips of all layers are bound, so the number of parts is known.</summary>
    public void Resize(int parts) => (_shown, _before) = (new Pose[parts], new Pose[parts]);

    /// <summary>A pooled figure knows nothing of its last use.</summary>
    public void Reset()
    {
        Clip?.Leave();
        _state = None;
        _time = 0f;
        _blendLeft = 0f;
        Weight = layer.Weight;
        _isHeld = false;
        _isDone = false;
        _hasJustEnded = false;
        AtEnd = null;
        Array.Clear(_shown);
    }

    /// <summary>
    /// Enters a state until its clip ends; a repeating one until another is played. An empty name gives the choice back to the conditions.
    /// </summary>
    public void Play(string name)
    {
        _isHeld = false;
        for (var i = 0; i < layer.States.Count; i++)
            if (name.Length > 0 && layer.States[i].Name == name)
            {
                Enter(i);
                _isHeld = true;
                return;
            }
    }

    public void Seek(float part) => _time = part * Length;

    public void Step(float seconds, ReadOnlySpan<float> values)
    {
        Choose(values);
        _blendLeft = MathF.Max(0f, _blendLeft - seconds);
        if (Clip is not { } clip)
            _isHeld = false;
        else if (layer.States[_state].TimeSlot is var slot and >= 0)
            _time = Math.Clamp(values[slot], 0f, 1f) * clip.Clip.Seconds;
        else if (!_isDone)
        {
            _time = clip.Advance(_time, seconds);
            _isDone = _hasJustEnded = !clip.Clip.Loop && _time >= clip.Clip.Seconds;
        }
    }

    /// <summary>Adds what this layer shows to the whole.</summary>
    public void AddTo(Span<Pose> whole)
    {
        if (Weight <= 0f)
            return;

        Array.Clear(_shown);
        Clip?.Pose(_time, _shown);
        if (_blendLeft > 0f)
        {
            var part = Ease.InOutQuad.At(_blendLeft / layer.States[_state].Blend);
            for (var i = 0; i < _shown.Length; i++)
            {
                var now = _shown[i];
                _shown[i] = default;
                _shown[i].Add(now, 1f - part);
                _shown[i].Add(_before[i], part);
            }
        }
        for (var i = 0; i < _shown.Length; i++)
            whole[i].Add(_shown[i], Weight);
    }

    /// <summary>Tells whoever waits for the end, once everything is posed.</summary>
    public void TellEnd()
    {
        if (!_hasJustEnded)
            return;

        _hasJustEnded = _isHeld = false;
        var tell = AtEnd;
        AtEnd = null;
        tell?.Invoke();
    }

    private void Choose(ReadOnlySpan<float> values)
    {
        var states = layer.States;
        for (var i = 0; i < states.Count; i++)
            if (states[i].TriggerSlot >= 0 && values[states[i].TriggerSlot] != 0f && !(_isHeld && _state < i))
            {
                Enter(i);
                _isHeld = true;
                return;
            }
        if (_isHeld || (_state != None && states[_state] is { TriggerSlot: >= 0, When: not null } entered && Holds(entered, values)))
            return;

        for (var i = 0; i < states.Count; i++)
            if (states[i].TriggerSlot < 0 && Holds(states[i], values))
            {
                if (i != _state)
                    Enter(i);
                return;
            }
        if (_state != None)
            Enter(None);
    }

    private static bool Holds(State state, ReadOnlySpan<float> values) => state.When?.Hold(state.ConditionSlots, values) ?? true;

    private void Enter(int state)
    {
        var isFirst = _state == None;
        Clip?.Leave();
        _state = state;
        _time = 0f;
        _isDone = false;
        _hasJustEnded = false;
        (_shown, _before) = (_before, _shown);
        _blendLeft = isFirst || state == None ? 0f : layer.States[state].Blend;
    }
}
