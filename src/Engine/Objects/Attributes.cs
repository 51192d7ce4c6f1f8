namespace Drovane.Engine;

/// <summary>A member that templates set and copies carry. Everything else starts fresh from the constructor.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AuthoredAttribute(string help = "") : Attribute
{
    public string Help { get; } = help;

    /// <summary>The content check asks for a value.</summary>
    public bool Required { get; init; }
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

/// <summary>Authored values without steps of their own: an AI state, a clip, a sound, a list entry.</summary>
public abstract class Definition
{
    public string Name { get; set; } = "";

    /// <summary>Loaded from a file of its own: copies of a tree share it.</summary>
    public bool IsAsset { get; internal set; }
}
