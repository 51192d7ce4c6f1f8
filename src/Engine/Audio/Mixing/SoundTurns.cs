namespace Drovane.Engine;

/// <summary>When a sound may start, and how its repeats climb and step back.</summary>
internal sealed class SoundTurns(Sound sound)
{
    // Repeats within this time climb; closer ones lose a decibel each, so that fast guns are as loud as slow ones.
    private const double ClimbSeconds = 0.6d;
    private const double BurstSeconds = 0.2d;
    private const int MostSteps = 4;

    private double _last = double.NegativeInfinity;
    private int _climbed;
    private int _steps;

    /// <summary>Counts a start, unless the last one is too near.</summary>
    public bool TryStart(double now, out float semitones, out float gain)
    {
        (semitones, gain) = (0f, 1f);
        var since = now - _last;
        // The same sound starts at most once a frame.
        if (since < Math.Max(sound.Gap, Time.Step / 2f))
            return false;

        _last = now;
        _climbed = since < ClimbSeconds ? _climbed + 1 : 0;
        _steps = since < BurstSeconds ? Math.Min(_steps + 1, MostSteps) : 0;
        if (sound.Climb.Count > 0)
            semitones = sound.Climb[Math.Min(_climbed, sound.Climb.Count - 1)];
        gain = Loudness.Gain(-_steps);
        return true;
    }
}
