namespace Drovane.Engine;

/// <summary>A small room: three delays that smear, then eight that feed each other.</summary>
internal sealed class Hall
{
    /// <summary>Samples handled at a time; no delay is shorter.</summary>
    public const int Block = 256;

    private const float SmearFeed = 0.6f;
    // Prime numbers, so that the repeats never fall together.
    private static readonly int[] Smears = [263, 397, 557];
    private static readonly int[] Lengths = [887, 1039, 1153, 1307, 1453, 1613, 1789, 1973];

    private readonly Delay[] _smears = [.. Smears.Select(static n => new Delay(n))];
    private readonly Delay[] _lines;
    private readonly float[] _now = new float[Lengths.Length];
    private readonly float[] _before = new float[Lengths.Length];
    private readonly float[][] _read = [.. Lengths.Select(static _ => new float[Block])];
    private readonly float[] _in = new float[Block];
    private readonly float[] _sum = new float[Block];
    private readonly float[] _write = new float[Block];

    public Hall(Reverb reverb)
    {
        _lines = [.. Lengths.Select(n => new Delay((int)(n * reverb.Size)))];
        // Averaging neighbours dulls each round trip.
        var dull = Math.Clamp(1f - reverb.Low / 12_000f, 0f, 0.9f) * 0.5f;
        for (var i = 0; i < _lines.Length; i++)
        {
            // 60 dB down after the reverb's seconds.
            var gain = MathF.Pow(0.001f, _lines[i].Length / (reverb.Seconds * Synth.Rate));
            (_now[i], _before[i]) = (gain * (1f - dull), gain * dull);
        }
    }

    /// <summary>Adds a room to a whole sound of one channel.</summary>
    public static void Add(Span<float> samples, Reverb reverb)
    {
        const float half = 0.7f;
        var hall = new Hall(reverb);
        var (left, right) = (new float[Block], new float[Block]);
        for (var i = 0; i + Block <= samples.Length; i += Block)
        {
            var part = samples.Slice(i, Block);
            hall.Next(part, left, right);
            Samples.Mix(left, part, reverb.Volume * half);
            Samples.Mix(right, part, reverb.Volume * half);
        }
    }

    /// <summary>What the room answers to one block.</summary>
    public void Next(ReadOnlySpan<float> input, Span<float> left, Span<float> right)
    {
        input.CopyTo(_in);
        foreach (var smear in _smears)
        {
            Samples.Sum(smear.Old[1..], 1f, _in, -SmearFeed, _sum);
            Samples.Sum(_in, 1f, _sum, SmearFeed, _write);
            smear.Write(_write);
            _sum.CopyTo(_in, 0);
        }

        Array.Clear(_sum);
        for (var i = 0; i < _lines.Length; i++)
        {
            var old = _lines[i].Old;
            Samples.Sum(old[1..], _now[i], old, _before[i], _read[i]);
            Samples.Mix(_read[i], _sum, -2f / Lengths.Length);
        }
        Samples.Mix(_in, _sum, 1f);

        left.Clear();
        right.Clear();
        for (var i = 0; i < _lines.Length; i++)
        {
            Samples.Sum(_read[i], 1f, _sum, 1f, _write);
            _lines[i].Write(_write);
            Samples.Mix(_read[i], i % 2 == 0 ? left : right, i % 4 < 2 ? 1f : -1f);
        }
    }

    /// <summary>Samples kept for later, read and written by whole blocks.</summary>
    private sealed class Delay(int length)
    {
        private const int Blocks = 32;
        private readonly float[] _kept = new float[length + 1 + Block * Blocks];
        private int _at;

        public int Length => length;

        /// <summary>The block written that long ago, with one older sample in front.</summary>
        public ReadOnlySpan<float> Old => _kept.AsSpan(_at, Block + 1);

        public void Write(ReadOnlySpan<float> block)
        {
            block.CopyTo(_kept.AsSpan(_at + length + 1));
            _at += Block;
            if (_at < Block * Blocks)
                return;

            _kept.AsSpan(_at, length + 1).CopyTo(_kept);
            _at = 0;
        }
    }
}
