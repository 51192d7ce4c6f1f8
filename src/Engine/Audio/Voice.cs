namespace Drovane.Engine;

/// <summary>A looping sound.</summary>
public sealed class Voice
{
    /// <summary>1 is the sound's own.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>Semitones above the sound's own.</summary>
    public float Pitch { get; set; }

    public bool IsPlaying { get; private set; }

    public void Stop(float fade = 0f) => IsPlaying = false;
}
