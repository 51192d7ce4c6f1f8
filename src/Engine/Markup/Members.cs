using System.Collections.Concurrent;
using System.Reflection;

namespace Drovane.Engine;

/// <summary>The authored members of one class.</summary>
internal sealed class Members
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Members> Known = new();

    private readonly Dictionary<string, Member> _named = [];

    private Members(Type type)
    {
        // Setters may be private to a base class, so each class answers for its own.
        var own = type.GetProperties(Own)
            .Where(static property => property.SetMethod is not null && property.IsDefined(typeof(AuthoredAttribute), inherit: true))
            .ToDictionary(static p => p.Name, static p => (Member: Member.Of(p), p.GetMethod!.IsPublic));
        var inherited = type.BaseType is { } parent && parent != typeof(object) ? Of(parent) : null;
        All = [.. own.Values.Select(static one => one.Member), .. (inherited?.All ?? []).Where(member => !own.ContainsKey(member.Name))];
        foreach (var (member, isPublic) in own.Values)
            if (isPublic)
                _named.Add(member.Name, member);
        foreach (var member in inherited?.Named ?? [])
            if (!own.ContainsKey(member.Name))
                _named.Add(member.Name, member);
        Links = [.. All.Where(m => m.IsLink && !m.Authored.Patterns)];
        Patterns = Array.Find(All, m => m.ItemType == typeof(SceneObject) && m.Authored.Patterns);
        IsNode = type.IsDefined(typeof(NodeAttribute), inherit: true);
        AddSwitch(type);
    }

    /// <summary>Whether an element of this class is an object of its own.</summary>
    public bool IsNode { get; }

    /// <summary>Everything that copies carry, the class's own before its base's.</summary>
    public Member[] All { get; }

    /// <summary>Those that refer to objects, components, definitions and assets.</summary>
    public Member[] Links { get; }

    /// <summary>The list that takes the objects written inside.</summary>
    public Member? Patterns { get; }

    /// <summary>Everything that files may set.</summary>
    public IReadOnlyCollection<Member> Named => _named.Values;

    public static Members Of(Type type) => Known.GetOrAdd(type, static t => new Members(t));

    public Member? Find(string name) => _named.GetValueOrDefault(name);

    // Copies carry these by themselves.
    private void AddSwitch(Type type)
    {
        var property = type.IsSubclassOf(typeof(Component)) ? typeof(Component).GetProperty(nameof(Component.Enabled))
            : type.IsSubclassOf(typeof(Definition)) ? typeof(Definition).GetProperty(nameof(Definition.Name))
            : null;
        if (property is not null)
            _named.TryAdd(property.Name, Member.Of(property));
    }
}
