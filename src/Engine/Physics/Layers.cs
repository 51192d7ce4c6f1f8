using System.Globalization;
using System.Xml.Linq;

namespace Drovane.Engine;

/// <summary>The names of the 32 layers and which of them may touch, from content/layers.xml.</summary>
public static class Layers
{
    public const int Count = 32;

    private const string File = "layers.xml";

    private static readonly string?[] Names = new string?[Count];
    private static readonly uint[] Touching = new uint[Count];

    static Layers()
    {
        Names[0] = "Default";
        Load([.. ContentTable.Rows(File)]);
    }

    /// <summary>The number of a layer. An unknown name is an error, so that no mask is silently empty.</summary>
    public static int Index(string name)
    {
        var index = Find(name);
        return index >= 0 ? index : throw new ArgumentException($"no layer is named '{name}'");
    }

    /// <summary>The number of a layer, or −1.</summary>
    public static int Find(string name) => Array.FindIndex(Names, n => string.Equals(n, name, StringComparison.OrdinalIgnoreCase));

    public static string Name(int layer) => Names[layer] ?? layer.ToString(CultureInfo.InvariantCulture);

    /// <summary>Lets two layers touch, or keeps them apart.</summary>
    public static void SetTouching(int a, int b, bool touching)
    {
        Touching[a] = touching ? Touching[a] | 1u << b : Touching[a] & ~(1u << b);
        Touching[b] = touching ? Touching[b] | 1u << a : Touching[b] & ~(1u << a);
    }

    /// <summary>All layers that may touch this one.</summary>
    public static LayerMask Touches(int layer) => new(Touching[layer]);

    private static void Load(List<XElement> rows)
    {
        foreach (var row in rows)
            Names[Number(row)] = row.Attribute("Name")?.Value ?? throw ContentTable.Fault(File, row, "a layer needs a Name");
        foreach (var row in rows)
            foreach (var name in (row.Attribute("Touches")?.Value ?? "").Split(',',
                StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
                SetTouching(Number(row), Find(name) is >= 0 and var other ? other
                    : throw ContentTable.Fault(File, row, $"no layer is named '{name}'"), true);
    }

    private static int Number(XElement row) =>
        int.TryParse(row.Attribute("Number")?.Value, CultureInfo.InvariantCulture, out var number) && number is >= 0 and < Count
            ? number
            : throw ContentTable.Fault(File, row, $"a layer needs a Number from 0 to {Count - 1}");
}
