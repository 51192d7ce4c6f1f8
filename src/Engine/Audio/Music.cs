namespace Drovane.Engine;

/// <summary>A tune as text. It is played bar by bar, for ever, and instruments join and leave as the fight heats up.</summary>
public sealed class Music : Definition
{
    [Authored("Beats a minute.")] public float Tempo { get; init; } = 120f;
    [Authored("Beats a bar.")] public int Beats { get; init; } = 4;
    [Authored("The first note of its scale.")] public string Key { get; init; } = "C";
    [Authored("The scale.")] public Mode Mode { get; init; }
    [Authored("Names of sections, one after the other.", Required = true)] public string Order { get; init; } = "";
    [Authored("How late every second step comes, 0 to 1.")] public float Swing { get; init; }
    [Authored("Beats of such a step.")] public float SwingStep { get; init; } = 0.25f;
    [Authored("1 is full.")] public float Volume { get; init; } = 1f;
    [Authored("Its parts.")] public List<Section> Sections { get; init; } = [];
    [Authored("Who plays.")] public List<Instrument> Instruments { get; init; } = [];
    [Authored("Repeats for those that ask for them.")] public Echo? Echo { get; init; }
    [Authored("The room for those that ask for it.")] public Reverb? Reverb { get; init; }
}

/// <summary>A part of a tune, as long as its chords.</summary>
public sealed class Section : Definition
{
    [Authored("One a bar; \"Gm7,C7\" share it, \"C/E\" has a bass of its own.", Required = true)] public Chords? Chords { get; init; }
}

public sealed class Instrument : Definition
{
    [Authored("The sound of its notes.", Required = true)] public Sound? Sound { get; init; }
    [Authored("1 is as loud as the others.")] public float Volume { get; init; } = 1f;
    [Authored("−1 left, 1 right.")] public float Pan { get; init; }
    [Authored("Where steps and chords lie.")] public Pitch Near { get; init; } = new(440f);
    [Authored("Most notes of a chord.")] public int Tones { get; init; } = 4;
    [Authored("The heat in which it plays.")] public FloatRange Heat { get; init; } = new(0f, 9f);
    [Authored("Plays the phrases of that instrument.")] public string Like { get; init; } = "";
    [Authored("Semitones higher.")] public int Shift { get; init; }
    [Authored("How much of a step a note is held.")] public float Gate { get; init; } = 0.95f;
    [Authored("Volumes of the steps in turn.")] public List<float> Groove { get; init; } = [1f];
    [Authored("Seconds a note may be late.")] public float Human { get; init; } = 0.004f;
    [Authored("Different left and right.")] public bool Wide { get; init; }
    [Authored("Its notes push down those with Duck.")] public bool Ducks { get; init; }
    [Authored("How far it is pushed down, 0 to 1.")] public float Duck { get; init; }
    [Authored("How much of it goes to the room.")] public float Reverb { get; init; }
    [Authored("How much of it is repeated.")] public float Echo { get; init; }
    [Authored("What it plays.")] public List<Phrase> Phrases { get; init; } = [];
}

/// <summary>Notes that repeat through the sections they belong to.</summary>
public sealed class Phrase : Definition
{
    [Authored("Names of sections.", Required = true)] public List<string> Of { get; init; } = [];
    [Authored("C#5; 1 to 9 steps above the chord's root, 0 its bass; x X o hits; * the chord; - holds, . rests.", Required = true)]
    public Score? Notes { get; init; }
    [Authored("Beats of a step.")] public float Step { get; init; } = 0.25f;
    [Authored("1 is the instrument's own.")] public float Volume { get; init; } = 1f;
    [Authored("1 or 2: only every second time the section comes.")] public int Turn { get; init; }
    [Authored("Once, from that bar of the section on.")] public int At { get; init; }
}

/// <summary>The tunes of the music player of the same name.</summary>
public sealed class Playlist : Definition
{
    [Authored("One after the other.", Required = true)] public List<Music> Tunes { get; init; } = [];
}
