namespace Drovane.Engine;

/// <summary>A sound as text: tones and noises on top of each other. Rendered to samples when first needed.</summary>
public sealed class Sound : Definition
{
    [Authored("How loud it is and who yields to whom.")] public SoundGroup? Group { get; init; }
    [Authored("Drawn at each play; 1 is the loudness of its group.")] public FloatRange Volume { get; init; } = 1f;
    [Authored("Semitones, drawn at each play.")] public FloatRange Pitch { get; init; }
    [Authored("How many slightly different forms there are.")] public int Variants { get; init; } = 1;
    [Authored("Semitones of quick repeats, one after the other.")] public List<float> Climb { get; init; } = [];
    [Authored("Seconds between two starts.")] public float Gap { get; init; } = 0.03f;
    [Authored("Most at once.")] public int Max { get; init; } = 4;
    [Authored("Its own pitch, for layers written as multiples.")] public Pitch Note { get; init; } = new(440f);
    [Authored("Saturation: fuller and louder.")] public float Drive { get; init; }
    [Authored("Lets only what is below this many hertz through.")] public float Low { get; init; }
    [Authored("Lets only what is above this many hertz through.")] public float High { get; init; }
    [Authored("What it is made of.")] public List<SoundLayer> Layers { get; init; } = [];
    [Authored("Repeats that fade.")] public Echo? Echo { get; init; }
    [Authored("The room around it.")] public Reverb? Reverb { get; init; }
}

/// <summary>Sounds of one kind: their loudness, and who yields to whom.</summary>
public sealed class SoundGroup : Definition
{
    [Authored("LUFS of the loudest tenth of a second.")] public float Loudness { get; init; } = -26f;
    [Authored("How far music steps back, 0 to 1.")] public float Duck { get; init; }
    [Authored("Most at once.")] public int Max { get; init; } = 8;
    [Authored("One more takes the place of the oldest, where others would stay silent.")] public bool Renews { get; init; }
    [Authored("Never begins softer, however loud it is around.")] public bool Insists { get; init; }
    [Authored("With all voices busy the lowest ends first.")] public int Priority { get; init; }
}

/// <summary>Sounds that come often or at once: they are rendered soon after the start, so that their first time is not late.</summary>
public sealed class ReadySounds : Definition
{
    [Authored("Ids of sounds.", Required = true)] public List<string> Ids { get; init; } = [];
}

public sealed class Echo : Definition
{
    [Authored("Between two repeats.")] public float Seconds { get; init; } = 0.12f;
    [Authored("The same in beats, for tunes.")] public float Beats { get; init; }
    [Authored("How much of a repeat comes again.")] public float Repeat { get; init; } = 0.35f;
    [Authored("How loud the repeats are.")] public float Volume { get; init; } = 0.25f;
    [Authored("Repeats lose what is above this many hertz.")] public float Low { get; init; } = 3500f;
}

public sealed class Reverb : Definition
{
    [Authored("Until it has died away.")] public float Seconds { get; init; } = 0.4f;
    [Authored("How loud the room is.")] public float Volume { get; init; } = 0.15f;
    [Authored("Walls swallow what is above this many hertz.")] public float Low { get; init; } = 5000f;
    [Authored("1 is a small room.")] public float Size { get; init; } = 1f;
}
