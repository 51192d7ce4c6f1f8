namespace Drovane.Engine;

public enum Wave
{
    Sine,
    Triangle,
    Saw,
    Square,
}

public enum NoiseColor
{
    White,
    Pink,
    Brown,
}

public enum Filter
{
    None,
    Low,
    High,
    Band,
}

/// <summary>One voice of a sound. Struck, it falls at once; with Sustain it is held like a key.</summary>
public abstract class SoundLayer : Definition
{
    [Authored("Seconds after the start of the sound.")] public float At { get; init; }
    [Authored("1 is full.")] public float Volume { get; init; } = 1f;
    [Authored("Saturation.")] public float Drive { get; init; }
    [Authored("Trembling loudness: hertz and depth, 0 to 1.")] public Vector2 Tremolo { get; init; }
    [Authored("Until it has died away; held: until the key is let go.")] public float Seconds { get; init; } = 0.2f;
    [Authored("Seconds to full loudness.")] public float Attack { get; init; } = 0.002f;
    [Authored("Seconds at full loudness.")] public float Hold { get; init; }
    [Authored("How it falls when struck: 1 straight, 5 like a bell.")] public float Fall { get; init; } = 4f;
    [Authored("Seconds down to Sustain.")] public float Decay { get; init; } = 0.2f;
    [Authored("Loudness while the key is held; 0 for struck things.")] public float Sustain { get; init; }
    [Authored("Seconds to silence once the key is let go.")] public float Fade { get; init; } = 0.05f;
    [Authored("What it lets through.")] public Filter Filter { get; init; }
    [Authored("Where the filter cuts.")] public Pitch Cut { get; init; } = new(1000f);
    [Authored("Where the cut moves to.")] public Pitch? CutTo { get; init; }
    [Authored("Seconds of that way; 0: all.")] public float CutSeconds { get; init; }
    [Authored("How narrow the filter is.")] public float Peak { get; init; } = 0.7f;
}

public sealed class Tone : SoundLayer
{
    [Authored("Shape of the wave: soft, hollow, sharp, nasal.")] public Wave Wave { get; init; }
    [Authored("How long a square stays up, 0 to 1.")] public float Duty { get; init; } = 0.5f;
    [Authored("Its pitch.")] public Pitch From { get; init; } = new(1f, IsRelative: true);
    [Authored("The pitch it slides to.")] public Pitch? To { get; init; }
    [Authored("Seconds of that way; 0: all.")] public float Slide { get; init; }
    [Authored("Seconds and semitones.")] public Curve? Bend { get; init; }
    [Authored("Trembling pitch: hertz and semitones.")] public Vector2 Vibrato { get; init; }
    [Authored("How many play together.")] public int Copies { get; init; } = 1;
    [Authored("Semitones between the outer copies.")] public float Spread { get; init; } = 0.15f;
    [Authored("Overtones by a second tone of this ratio: 1.41 and 2.76 metal, 1.5 and 3.5 glass.")] public float Fm { get; init; }
    [Authored("How many overtones.")] public float FmDepth { get; init; } = 1f;
    [Authored("Seconds until the tone is pure.")] public float FmFade { get; init; }
}

public sealed class Noise : SoundLayer
{
    [Authored("White hisses, pink rushes, brown rumbles.")] public NoiseColor Color { get; init; }
    [Authored("Coarse steps a second; 0: fine noise.")] public float Rate { get; init; }
    [Authored("What the rate becomes.")] public float RateTo { get; init; }
    [Authored("Single clicks a second instead: crackle, splinters.")] public float Grains { get; init; }
}

/// <summary>Another sound, played as notes.</summary>
public sealed class Notes : SoundLayer
{
    [Authored("A sound whose pitches are multiples of the note.", Required = true)] public Sound? Sound { get; init; }
    [Authored("The notes, as in tunes.", Required = true)] public Score? Text { get; init; }
    [Authored("Seconds of a step.")] public float Every { get; init; } = 0.08f;
    [Authored("How much of a step a note is held.")] public float Gate { get; init; } = 1f;
}
