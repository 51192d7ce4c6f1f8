namespace Drovane.EngineTests.Markup;

// A small world for markup to describe.

public sealed class ToyVigor : Component
{
    [Authored("Points at the start.", Required = true)] public int Points { get; init; }
    [Authored("Who is blamed.")] public ToyMood Mood { get; init; }
    [Authored("Whom it fears.")] public LayerMask Fears { get; init; }
}

public enum ToyMood
{
    Calm,
    Cross,
}

public class ToyGun : Component
{
    [Authored("Where shots leave.")] public SceneObject? Mouth { get; init; }
    [Authored("What it shoots.")] public SceneObject? Shot { get; init; }
    [Authored("How fast.")] public FloatRange Speed { get; init; } = 3f;
    [Authored("Where it may aim.")] public List<Vector2> Targets { get; init; } = [];
}

public sealed class ToyDoubleGun : ToyGun;

public sealed class ToyHolster : Component
{
    [Authored("The first gun.")] public ToyGun? First { get; init; }
    [Authored("All guns.")] public List<ToyGun> All { get; init; } = [];
}

public sealed class ToyMind : Component
{
    [Authored("In order; the first is current.")] public List<ToyIdea> Ideas { get; init; } = [];
}

public sealed class ToyIdea : Definition
{
    [Authored("What it does.")] public List<ToyDeed> Deeds { get; init; } = [];
    [Authored("When it ends.")] public ToyDoubt? Doubt { get; init; }
}

public sealed class ToyDoubt : Definition
{
    [Authored("Seconds.")] public float After { get; init; }
}

public abstract class ToyDeed : Component;

public sealed class ToyWalk : ToyDeed
{
    [Authored("Steps a second.")] public float Pace { get; init; } = 1f;
}

public sealed class ToyJump : ToyDeed;

[Node]
public class ToySign : Component
{
    [Authored("The words on it.")] public string Words { get; set; } = "";
    [Authored("The id of a text.", Literal = true)] public string? Key { get; init; }
    [Authored("The arguments of that text.")] public IReadOnlyList<object?>? With { get; set; }
    [Authored("Its height.")] public float? Height { get; set; }
    [Authored("Its colour.")] public Color Color { get; set; } = Color.White;
    [Authored("Whether it is seen.")] public bool Visible { get => Object.Active; set => Object.Active = value; }
    [Authored("What a press does.")] public Action? Press { get; set; }
}

public sealed class ToyBigSign : ToySign;

[Node]
public sealed class ToyShelf : Component
{
    [Authored("What stands on it.")] public object? Items { get; set; }
    [Authored("How each looks.", Patterns = true)] public List<SceneObject> Patterns { get; init; } = [];
}

[KeepsPaths]
public sealed class ToyRoom : Component, IContentChecked
{
    [Authored("Where one leaves.")] public string Exit { get; init; } = "";

    public IEnumerable<string> FindFaults() => Exit.Length > 0 && Object.Child(Exit) is null ? [$"no way out is named {Exit}"] : [];
}

public sealed class ToyTune : Definition
{
    [Authored("How fast.")] public float Tempo { get; init; } = 120f;
    [Authored("Its notes.")] public List<ToyTone> Tones { get; init; } = [];
}

public sealed class ToyTone : Definition
{
    [Authored("In hertz.")] public float Pitch { get; init; }
}

public sealed class ToyPlayer : Component
{
    [Authored("What it plays.")] public ToyTune? Tune { get; init; }
}

public sealed class ToyHerd : Shorthand
{
    [Authored("How many.")] public int Heads { get; init; }

    public override string WriteOut() =>
        Heads > 3
            ? throw new FormatException("too many heads")
            : string.Concat(Enumerable.Range(1, Heads).Select(i => $"<Object Name='Head{i}' At='{i} 0'/>"));
}

internal static class Files
{
    private static int _last;

    /// <summary>Puts files in place, each as "Id: markup", and returns what it takes to ask for the first.</summary>
    public static string Add(string markup)
    {
        var id = $"Test/T{++_last}";
        Assets.Add(id + ".xml", markup);
        return id;
    }

    public static SceneObject Template(string markup) => Assets.Template(Add(markup))!;
}
