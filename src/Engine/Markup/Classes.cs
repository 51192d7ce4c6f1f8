using System.Reflection;

namespace Drovane.Engine;

/// <summary>The program's own classes by the names that markup uses.</summary>
internal static class Classes
{
    private static readonly Dictionary<string, Type> Named = [];
    private static readonly HashSet<string> Shared = [];
    private static readonly Lazy<ILookup<string, Type>> ByName = new(static () => All!.ToLookup(static type => type.Name));

    static Classes()
    {
        All = [.. OwnAssemblies().SelectMany(a => a.GetTypes())];
        foreach (var type in All)
            if (!type.IsAbstract && !type.IsGenericTypeDefinition
                && (type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(Definition)))
                && !Named.TryAdd(type.Name, type))
                Shared.Add(type.Name);
    }

    /// <summary>Every class of the program, whether an element can be named after it or not.</summary>
    public static IReadOnlyList<Type> All { get; }

    /// <summary>All components and definitions that can be made.</summary>
    public static IReadOnlyCollection<Type> Elements => Named.Values;

    /// <summary>The component or definition of that name, or null.</summary>
    public static Type? Find(string element) => Named.GetValueOrDefault(element);

    /// <summary>The first class of that name, whatever it is.</summary>
    public static Type? FindAny(string name) => ByName.Value[name].FirstOrDefault();

    /// <summary>Whether several have that name, so that nobody can tell which is meant.</summary>
    public static bool IsShared(string element) => Shared.Contains(element);

    // The engine, what is built on it, and what that is built on.
    private static HashSet<Assembly> OwnAssemblies()
    {
        var engine = typeof(Classes).Assembly;
        var family = engine.GetName().Name!.Split('.')[0] + ".";
        var own = new HashSet<Assembly> { engine };
        var toRead = new Stack<Assembly>(AppDomain.CurrentDomain.GetAssemblies().Where(a => !a.IsDynamic));
        while (toRead.TryPop(out var assembly))
            foreach (var name in assembly.GetReferencedAssemblies())
            {
                if (!name.Name!.StartsWith(family, StringComparison.Ordinal))
                    continue;

                own.Add(assembly);
                var used = Assembly.Load(name);
                if (own.Add(used))
                    toRead.Push(used);
            }
        return own;
    }
}
