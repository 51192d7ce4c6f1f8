namespace Drovane.Engine;

/// <summary>A looping sound.</summary>
public sealed class Voice
{
    private float _fade;

    /// <summary>1 is the sound's own.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>Semitones above the sound's own.</summary>
    public float Pitch { get; set; }

    public bool IsPlaying { get; private set; } = true;

    /// <summary>Falls from 1 to 0 while a stopped loop fades.</summary>
    internal float Level { get; private set; } = 1f;

    /// <summary>Ends it, softly over that many seconds.</summary>
    public void Stop(float fade = 0f)
    {
        IsPlaying = false;
        _fade = fade;
        if (fade <= 0f)
            Level = 0f;
    }

    internal void Step(float seconds)
    {
        if (!IsPlaying && _fade > 0f)
            Level = MathF.Max(0f, Level - seconds / _fade);
    }

    internal void End() => (IsPlaying, Level) = (false, 0f);
}
