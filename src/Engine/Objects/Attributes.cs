namespace Drovane.Engine;

/// <summary>A member that templates set and copies carry. Everything else starts fresh from the constructor.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AuthoredAttribute(string help = "") : Attribute
{
    public string Help { get; } = help;

    /// <summary>The content check asks for a value.</summary>
    public bool Required { get; init; }

    /// <summary>Text is taken as it is written, with braces: text ids.</summary>
    public bool Literal { get; init; }

    /// <summary>The content check asks whether there is such a text.</summary>
    public bool IsTextId { get; init; }

    /// <summary>A list of objects that takes the elements written inside: sleeping trees to copy from, never shown themselves.</summary>
    public bool Patterns { get; init; }

    /// <summary>Gets ready to build and copy components or definitions of a class. The first of each would take its time.</summary>
    public static void Expect(Type part, Precompiler compiler)
    {
        if (part.IsSubclassOf(typeof(Component)))
            foreach (var channel in ComponentType.Of(part).Hears)
                compiler.Compile(channel.GetType());
        foreach (var member in Members.Of(part).All)
        {
            _ = member.Authored;
            compiler.Compile(member.GetType());
            compiler.Compile(member.Parser);
        }
    }
}

/// <summary>When a class is created, started and updated: the lowest number first.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int number) : Attribute
{
    public int Number { get; } = number;
}

/// <summary>In markup an element of this class is an object of its own that carries the component.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NodeAttribute : Attribute;

/// <summary>The places of all objects below one of this class are kept in saves, so siblings need names of their own.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class KeepsPathsAttribute : Attribute;

/// <summary>A component or definition that knows more about its values than their types say.</summary>
public interface IContentChecked
{
    /// <summary>One line for each fault, such as a state that leads to none of the others.</summary>
    IEnumerable<string> FindFaults();
}

/// <summary>Authored values without steps of their own: an AI state, a clip, a sound, a list entry.</summary>
public abstract class Definition
{
    public string Name { get; set; } = "";

    /// <summary>Loaded from a file of its own: copies of a tree share it.</summary>
    public bool IsAsset { get; internal set; }
}

/// <summary>Says in few words what takes many elements: these are written out and stand in its place.</summary>
public abstract class Shorthand : Definition
{
    /// <summary>The elements as text. A FormatException tells the writer of the file what is wrong.</summary>
    public abstract string WriteOut();
}
