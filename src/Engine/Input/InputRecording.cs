using System.Globalization;
using System.Text;

namespace Drovane.Engine;

/// <summary>Input of an earlier run, step by step: with the same seed it gives the same run.</summary>
public sealed class InputRecording : IInputSource
{
    private readonly List<Frame> _frames = [];
    private readonly IInputSource? _source;
    private int _next;

    /// <summary>Records what another source gives.</summary>
    public InputRecording(IInputSource source) => _source = source;

    private InputRecording() { }

    /// <summary>Everything recorded has been played.</summary>
    public bool IsOver => _source is null && _next >= _frames.Count;

    /// <summary>Reads a recording, to be played from its beginning.</summary>
    public static InputRecording Load(string file)
    {
        var recording = new InputRecording();
        foreach (var line in File.ReadLines(file))
        {
            var parts = line.Split('\t');
            if (parts.Length != 4 || !int.TryParse(parts[0], CultureInfo.InvariantCulture, out var steps))
                throw new InvalidDataException($"{file}: '{line}' is no step of a recording");

            var frame = new Frame(parts[1], parts[2], parts[3]);
            for (var i = 0; i < steps; i++)
                recording._frames.Add(frame);
        }
        return recording;
    }

    /// <summary>Equal steps in a row take one line: their number, the keys, the numbers, the text.</summary>
    public void Save(string file)
    {
        var lines = new StringBuilder();
        for (int i = 0, steps = 1; i < _frames.Count; i++, steps++)
            if (i == _frames.Count - 1 || _frames[i + 1] != _frames[i])
            {
                lines.Append(CultureInfo.InvariantCulture, $"{steps}\t{_frames[i].Keys}\t{_frames[i].Numbers}\t{_frames[i].Typed}\n");
                steps = 0;
            }
        File.WriteAllText(file, lines.ToString());
    }

    public void Read(InputState state)
    {
        if (_source is not null)
        {
            _source.Read(state);
            _frames.Add(Frame.Of(state));
        }
        else if (_next < _frames.Count)
            _frames[_next++].Fill(state);
    }

    private sealed record Frame(string Keys, string Numbers, string Typed)
    {
        public static Frame Of(InputState state) => new(
            string.Join(' ', Enum.GetValues<Key>().Where(key => state[key])),
            string.Join(' ', new[] { state.Pointer.X, state.Pointer.Y, state.Wheel, state.LeftStick.X, state.LeftStick.Y,
                state.RightStick.X, state.RightStick.Y }
                .Select(n => n.ToString("R", CultureInfo.InvariantCulture))),
            Convert.ToHexString(Encoding.UTF8.GetBytes(state.Typed)));

        public void Fill(InputState state)
        {
            foreach (var name in Keys.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                state[Enum.Parse<Key>(name)] = true;
            var n = Numbers.Split(' ').Select(text => float.Parse(text, CultureInfo.InvariantCulture)).ToArray();
            (state.Pointer, state.Wheel) = (new(n[0], n[1]), n[2]);
            (state.LeftStick, state.RightStick) = (new(n[3], n[4]), new(n[5], n[6]));
            state.Typed = Encoding.UTF8.GetString(Convert.FromHexString(Typed));
        }
    }
}
