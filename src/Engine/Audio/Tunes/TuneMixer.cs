using System.Runtime.InteropServices;

namespace Drovane.Engine;

/// <summary>Plays a tune for ever, a block at a time, so that it can be steered while it runs.</summary>
internal sealed class TuneMixer
{
    /// <summary>Samples mixed at a time.</summary>
    public const int Block = Hall.Block;

    // Each step of a block closes the gap by this share: a third of a second to join or leave, a fifth to come back after a push.
    private const float JoinPace = 0.016f;
    private const float ReturnPace = 0.05f;
    private const float MufflePace = 0.05f;
    private const float OpenHertz = 18_000f;
    private const float ShutHertz = 500f;

    private readonly Music _music;
    private readonly TuneScore _score;
    private readonly Part[] _parts;
    private readonly List<Sounding> _sounding = [];
    private readonly float[] _room = new float[Block];
    private readonly float[] _echoes = new float[Block];
    private readonly float[] _roomLeft = new float[Block];
    private readonly float[] _roomRight = new float[Block];
    private readonly Hall? _hall;
    private readonly PingPong? _pingPong;
    private StateFilter _wallLeft = new(OpenHertz, 0.7f);
    private StateFilter _wallRight = new(OpenHertz, 0.7f);
    private float _muffle;
    private float _heat;
    private int _untilBar;

    public TuneMixer(Music music)
    {
        _music = music;
        _score = new TuneScore(music);
        _parts = [.. music.Instruments.Select(static i => new Part(i))];
        if (music.Reverb is { } reverb)
            _hall = new Hall(reverb);
        if (music.Echo is { } echo)
            _pingPong = new PingPong(echo, echo.Beats > 0f ? (int)(echo.Beats * _score.Beat) : (int)(echo.Seconds * Synth.Rate));
        _heat = float.NaN;
    }

    /// <summary>How busy the fight is. Instruments join and leave at the next bar.</summary>
    public float Heat { get; set; } = 1f;

    /// <summary>0 open, 1 as if through a wall.</summary>
    public float Muffle { get; set; }

    public int Bars => _score.Bars;

    /// <summary>The bar that begins when the present one ends.</summary>
    public int NextBar { get; set; }

    public int BarLength => _score.BarLength;

    /// <summary>Writes the next block.</summary>
    public void Fill(Span<float> left, Span<float> right)
    {
        left.Clear();
        right.Clear();
        if (_score.Bars == 0)
            return;

        while (_untilBar < Block)
            BeginBar();
        _untilBar -= Block;
        PlayNotes();
        Array.Clear(_room);
        Array.Clear(_echoes);
        foreach (var part in _parts)
            Add(part, left, right);
        _pingPong?.Add(_echoes, left, right, _room);
        if (_hall is not null)
        {
            _hall.Next(_room, _roomLeft, _roomRight);
            Samples.Mix(_roomLeft, left, _music.Reverb!.Volume);
            Samples.Mix(_roomRight, right, _music.Reverb.Volume);
        }
        Shut(left, right);
        for (var i = 0; i < Block; i++)
            (left[i], right[i]) = (Samples.Limit(left[i] * _music.Volume), Samples.Limit(right[i] * _music.Volume));
    }

    private void BeginBar()
    {
        var isFirst = float.IsNaN(_heat);
        _heat = Heat;
        for (var i = 0; i < _parts.Length; i++)
        {
            var part = _parts[i];
            part.Wanted = _heat >= part.Instrument.Heat.Min && _heat <= part.Instrument.Heat.Max ? 1f : 0f;
            if (isFirst)
                part.Joined = part.Wanted;
            if (part.Wanted > 0f)
                foreach (var note in _score.Notes(NextBar, i))
                    _sounding.Add(new(part, note, -(_untilBar + note.At)));
        }
        _untilBar += _score.BarLength;
        NextBar = (NextBar + 1) % _score.Bars;
    }

    private void PlayNotes()
    {
        var notes = CollectionsMarshal.AsSpan(_sounding);
        var left = 0;
        foreach (ref var note in notes)
        {
            if (note.At > -Block)
                Play(note);
            note.At += Block;
            if (note.At < note.Note.Left.Length || note.At < note.Note.Right.Length)
                notes[left++] = note;
        }
        CollectionsMarshal.SetCount(_sounding, left);
    }

    private void Play(in Sounding sounding)
    {
        var (part, note, at) = (sounding.Part, sounding.Note, sounding.At);
        if (at <= 0 && part.Instrument.Ducks)
            foreach (var other in _parts)
                other.Pushed = other.Instrument.Duck;

        part.Sounds = true;
        var skip = Math.Max(0, -at);
        var from = Math.Max(0, at);
        Samples.Mix(note.Left.AsSpan(Math.Min(from, note.Left.Length)), part.Left.AsSpan(skip), note.Volume * part.LeftVolume);
        Samples.Mix(note.Right.AsSpan(Math.Min(from, note.Right.Length)), part.Right.AsSpan(skip), note.Volume * part.RightVolume);
    }

    private void Add(Part part, Span<float> left, Span<float> right)
    {
        var before = part.Joined * (1f - part.Pushed);
        part.Joined += (part.Wanted - part.Joined) * JoinPace;
        part.Pushed -= part.Pushed * ReturnPace;
        var now = part.Joined * (1f - part.Pushed);
        if (!part.Sounds)
            return;

        part.Sounds = false;
        if (now > 0.001f)
        {
            Samples.Ramp(part.Left, before, now);
            Samples.Ramp(part.Right, before, now);
            Samples.Mix(part.Left, left, 1f);
            Samples.Mix(part.Right, right, 1f);
            var (room, echo) = (part.Instrument.Reverb, part.Instrument.Echo);
            if (room > 0f)
            {
                Samples.Mix(part.Left, _room, room);
                Samples.Mix(part.Right, _room, room);
            }
            if (echo > 0f)
            {
                Samples.Mix(part.Left, _echoes, echo);
                Samples.Mix(part.Right, _echoes, echo);
            }
        }
        Array.Clear(part.Left);
        Array.Clear(part.Right);
    }

    private void Shut(Span<float> left, Span<float> right)
    {
        _muffle += (Math.Clamp(Muffle, 0f, 1f) - _muffle) * MufflePace;
        if (_muffle < 0.001f)
            return;

        var hertz = OpenHertz * MathF.Pow(ShutHertz / OpenHertz, _muffle);
        _wallLeft.Set(hertz);
        _wallRight.Set(hertz);
        _wallLeft.Run(left, Filter.Low);
        _wallRight.Run(right, Filter.Low);
    }

    /// <summary>An instrument at work.</summary>
    private sealed class Part(Instrument instrument)
    {
        public readonly Instrument Instrument = instrument;
        public readonly float[] Left = new float[Block];
        public readonly float[] Right = new float[Block];
        public readonly float LeftVolume = MathF.Sqrt(1f - instrument.Pan);
        public readonly float RightVolume = MathF.Sqrt(1f + instrument.Pan);
        public float Wanted;
        public float Joined;
        public float Pushed;
        public bool Sounds;
    }

    /// <summary>A note that sounds or is about to: how many of its samples are played, below 0 how many are left to wait.</summary>
    private record struct Sounding(Part Part, BarNote Note, int At);
}
