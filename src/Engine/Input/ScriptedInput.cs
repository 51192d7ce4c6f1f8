namespace Drovane.Engine;

/// <summary>Input by code, for tests and automatic runs.</summary>
public sealed class ScriptedInput : IInputSource
{
    // As long as a quick tap, so that whoever looks only at some steps sees it too.
    private const int TapSteps = 3;

    private readonly Dictionary<Key, int> _stepsLeft = [];
    private readonly List<Key> _over = [];
    private string _typed = "";
    private float _wheel;

    public Vector2 Pointer { get; set; }

    public Vector2 LeftStick { get; set; }

    public Vector2 RightStick { get; set; }

    public bool HasGamepad { get; set; }

    /// <summary>What touches the screen.</summary>
    public List<Touch> Fingers { get; } = [];

    /// <summary>Taps a key.</summary>
    public void Press(Key key) => _stepsLeft[key] = TapSteps;

    public void Press(string action) => Press(Actions.KeysOf(action)[0]);

    /// <summary>Keeps a key down until it is released.</summary>
    public void Hold(Key key) => _stepsLeft[key] = int.MaxValue;

    public void Hold(string action) => Hold(Actions.KeysOf(action)[0]);

    public void Release(Key key) => _stepsLeft.Remove(key);

    public void Release(string action) => Release(Actions.KeysOf(action)[0]);

    public void ReleaseAll() => _stepsLeft.Clear();

    /// <summary>Clicks at a place on the canvas.</summary>
    public void Click(Vector2 at)
    {
        Pointer = at;
        Press(Key.MouseLeft);
    }

    public void Type(string text) => _typed += text;

    public void Turn(float wheel) => _wheel += wheel;

    public void Read(InputState state)
    {
        state.Pointer = Pointer;
        state.LeftStick = LeftStick;
        state.RightStick = RightStick;
        state.HasGamepad = HasGamepad;
        state.Touches.AddRange(Fingers);
        (state.Typed, state.Wheel) = (_typed, _wheel);
        (_typed, _wheel) = ("", 0f);
        foreach (var key in _stepsLeft.Keys)
            state[key] = true;
        foreach (var (key, left) in _stepsLeft)
            if (left < int.MaxValue && (_stepsLeft[key] = left - 1) == 0)
                _over.Add(key);
        foreach (var key in _over)
            _stepsLeft.Remove(key);
        _over.Clear();
    }
}
