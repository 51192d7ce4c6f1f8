namespace Drovane.Engine;

/// <summary>Plays the clips that fit what its figure does. Switched off, it freezes.</summary>
public sealed class Animator : Component, IMoving
{
    [Authored("Which clip plays when.", Required = true)] public AnimatorStates? States { get; set; }
    [Authored("On real time it moves during a pause. Left out: on a canvas, not in the room.")] public bool? Real { get; set; }

    private LayerPlayer[] _layers = [];
    private float[] _values = [];
    private Pose[] _whole = [];
    private Rig? _rig;
    private bool _isReal;

    /// <summary>Whether any state asks for that parameter. Setting others does nothing.</summary>
    public bool Has(string parameter) => States?.Slots.ContainsKey(parameter) ?? false;

    public void SetBool(string parameter, bool value) => SetFloat(parameter, value ? 1f : 0f);

    public void SetInt(string parameter, int value) => SetFloat(parameter, value);

    public void SetFloat(string parameter, float value)
    {
        if (States is not null && States.Slots.TryGetValue(parameter, out var slot))
            Values[slot] = value;
    }

    /// <summary>Enters the state that waits for it.</summary>
    public void Trigger(string parameter) => SetFloat(parameter, 1f);

    /// <summary>The number of a layer, −1 if there is none of that name.</summary>
    public int Layer(string name) => States?.Layers.FindIndex(l => l.Name == name) ?? -1;

    /// <summary>The name of the state that a layer plays.</summary>
    public string State(int layer = 0) => Of(layer)?.State ?? "";

    /// <summary>Seconds of the clip that a layer plays.</summary>
    public float Length(int layer = 0) => Of(layer)?.Length ?? 0f;

    public float Weight(int layer) => Of(layer)?.Weight ?? 0f;

    public void SetWeight(int layer, float weight)
    {
        if (Of(layer) is { } player)
            player.Weight = weight;
    }

    /// <summary>Enters a state until its clip ends; a repeating one until another is played, or an empty name.</summary>
    public void Play(string state, int layer = 0) => Of(layer)?.Play(state);

    /// <summary>Jumps within the clip that plays, from 0 to 1.</summary>
    public void Pose(int layer, float part)
    {
        Of(layer)?.Seek(part);
        Show();
    }

    /// <summary>Calls once when the next clip of the first layer that does not repeat has ended.</summary>
    public void AtEnd(Action action)
    {
        if (Of(0) is { } player)
            player.AtEnd += action;
    }

    /// <summary>Begins anew with other states.</summary>
    internal void Use(AnimatorStates states)
    {
        (States, _rig) = (states, null);
        (_layers, _values) = ([], []);
    }

    private float[] Values
    {
        get
        {
            if (_values.Length == 0 && States is { Slots.Count: > 0 })
                _values = new float[States.Slots.Count];
            return _values;
        }
    }

    void IMoving.Move()
    {
        Bind();
        var seconds = _isReal ? Time.RealDelta : Time.Delta;
        foreach (var layer in _layers)
            layer.Step(seconds, Values);
        foreach (var slot in States!.TriggerSlots)
            Values[slot] = 0f;
        Show();
        foreach (var layer in _layers)
            layer.TellEnd();
    }

    protected override void OnEnabled()
    {
        _isReal = Real ?? Motion.IsReal(Object);
        if (States is not null)
            Motion.Add(this);
    }

    protected override void OnDisabled()
    {
        Motion.Remove(this);
        // Only its own switch freezes it: a figure that comes back later starts afresh.
        if (Object.ActiveInScene)
            return;

        Array.Clear(_values);
        foreach (var layer in _layers)
            layer.Reset();
    }

    private LayerPlayer? Of(int layer)
    {
        Bind();
        return (uint)layer < (uint)_layers.Length ? _layers[layer] : null;
    }

    private void Bind()
    {
        if (States is null || _rig is { IsStale: false })
            return;

        _rig = new Rig(Object);
        if (_layers.Length == 0)
            _layers = [.. States.Layers.Select(l => new LayerPlayer(l))];
        foreach (var layer in _layers)
            layer.Bind(Object, _rig);
        foreach (var layer in _layers)
            layer.Resize(_rig.Count);
        _whole = new Pose[_rig.Count];
    }

    private void Show()
    {
        Array.Clear(_whole);
        foreach (var layer in _layers)
            layer.AddTo(_whole);
        _rig?.Apply(_whole);
    }
}
