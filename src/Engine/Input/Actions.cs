namespace Drovane.Engine;

/// <summary>One thing a player can do, and the keys for it.</summary>
public sealed class InputAction : Definition
{
    [Authored("Any of them does it.", Required = true)] public List<Key> Keys { get; init; } = [];
}

/// <summary>The keys as the game comes with them: content/input.xml.</summary>
public sealed class InputMap : Definition
{
    [Authored("What a player can do.")] public List<InputAction> Actions { get; init; } = [];
}

/// <summary>Which keys do what. Players may change it.</summary>
public static class Actions
{
    private static readonly Dictionary<string, Key[]> Shipped = new(StringComparer.OrdinalIgnoreCase);
    private static readonly Dictionary<string, Key[]> Chosen = new(StringComparer.OrdinalIgnoreCase);

    static Actions()
    {
        if (Assets.Get<InputMap>("input") is { } map)
            Load(map);
    }

    /// <summary>The names of all actions.</summary>
    public static IReadOnlyCollection<string> All => Shipped.Keys;

    /// <summary>Takes other actions and keys than those of content/input.xml.</summary>
    internal static void Load(InputMap map)
    {
        Shipped.Clear();
        foreach (var action in map.Actions)
            Shipped[action.Name] = [.. action.Keys];
    }

    /// <summary>The keys of an action. An unknown name is a mistake in the code.</summary>
    public static IReadOnlyList<Key> KeysOf(string action) => Find(action);

    internal static Key[] Find(string action) =>
        Chosen.TryGetValue(action, out var keys) || Shipped.TryGetValue(action, out keys)
            ? keys
            : throw new ArgumentException($"no action is named '{action}'");

    /// <summary>Gives an action other keys; null brings the usual ones back.</summary>
    public static void Choose(string action, IReadOnlyList<Key>? keys)
    {
        if (keys is null)
            Chosen.Remove(action);
        else
            Chosen[action] = [.. keys];
    }
}
