namespace Drovane.Engine;

/// <summary>A movement of parts: of a figure, or of the objects below the one that plays it.</summary>
public sealed class Clip : Definition
{
    [Authored("Seconds of one round.")] public float Seconds { get; init; } = 1f;
    [Authored("Begins again at its end.")] public bool Loop { get; init; }
    [Authored("What moves how.")] public List<Track> Tracks { get; init; } = [];
    [Authored("What is called when.")] public List<Event> Events { get; init; } = [];
}

/// <summary>The movement of one part. Numbers are offsets from its rest; several clips add up.</summary>
public sealed class Track : Definition
{
    [Authored("A part of the figure or an object below; left out, the object itself.")] public string Target { get; init; } = "";
    [Authored("Degrees counter-clockwise.")] public Movement? Turn { get; init; }
    [Authored("To the right; on figure parts in 1/200 of the drawing.")] public Movement? X { get; init; }
    [Authored("Upwards; on figure parts in 1/200 of the drawing.")] public Movement? Y { get; init; }
    [Authored("1 is its own width.")] public Movement? ScaleX { get; init; }
    [Authored("1 is its own height.")] public Movement? ScaleY { get; init; }
    [Authored("1 is its own alpha.")] public Movement? Alpha { get; init; }
    [Authored("Colours over the clip, from 0 to 1.")] public Gradient? Color { get; init; }
    [Authored("Another sprite, while the clip plays.")] public Sprite? Sprite { get; init; }
    [Authored("It and all it carries make their other face, while the clip plays.")] public bool OtherFace { get; init; }
    [Authored("Shown where this is above 0.5: \"0 1, 0.3 0, step\".")] public Movement? Active { get; init; }
}

/// <summary>A call at a moment of a clip, of a method on the object that plays it.</summary>
public sealed class Event : Definition
{
    [Authored("Seconds from the start of the clip.")] public float At { get; init; }
    [Authored("A method without arguments on a component of the object that plays the clip.", Required = true)]
    public string Call { get; init; } = "";
}
