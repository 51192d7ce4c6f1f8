namespace Drovane.Engine;

/// <summary>The names of the 32 layers and which of them may touch, from content/layers.xml.</summary>
public static class Layers
{
    public const int Count = 32;

    private static readonly string?[] Names = new string?[Count];
    private static readonly uint[] Touching = new uint[Count];

    static Layers() => Names[0] = "Default";

    /// <summary>The number of a layer. An unknown name is an error, so that no mask is silently empty.</summary>
    public static int Index(string name)
    {
        var index = Find(name);
        return index >= 0 ? index : throw new ArgumentException($"no layer is named '{name}'");
    }

    /// <summary>The number of a layer, or −1.</summary>
    public static int Find(string name) => Array.FindIndex(Names, n => string.Equals(n, name, StringComparison.OrdinalIgnoreCase));

    public static string Name(int layer) => Names[layer] ?? layer.ToString(System.Globalization.CultureInfo.InvariantCulture);

    public static void Define(int layer, string name) => Names[layer] = name;

    /// <summary>Lets two layers touch, or keeps them apart.</summary>
    public static void SetTouching(int a, int b, bool touching)
    {
        Touching[a] = touching ? Touching[a] | 1u << b : Touching[a] & ~(1u << b);
        Touching[b] = touching ? Touching[b] | 1u << a : Touching[b] & ~(1u << a);
    }

    /// <summary>All layers that may touch this one.</summary>
    public static LayerMask Touches(int layer) => new(Touching[layer]);
}
