using System.Globalization;

namespace Drovane.Engine;

/// <summary>The groups in which the room is drawn, from content/sorting.xml, back to front.</summary>
public static class Sorting
{
    private const string File = "sorting.xml";

    private static readonly Dictionary<string, int> Places = new(StringComparer.OrdinalIgnoreCase);
    private static readonly List<float> Fogs = [];
    private static readonly int Default;

    static Sorting()
    {
        foreach (var row in ContentTable.Rows(File))
        {
            var name = row.Attribute("Name")?.Value ?? throw ContentTable.Fault(File, row, "a group needs a Name");
            if (row.Attribute("Default")?.Value == "true")
                Default = Places.Count;
            Places[name] = Places.Count;
            Fogs.Add(row.Attribute("Fog") is { } fog ? float.Parse(fog.Value, CultureInfo.InvariantCulture) : 0f);
        }
    }

    public static bool Has(string name) => Places.ContainsKey(name);

    /// <summary>How dense the haze before a group is near the ground, 0 to 1.</summary>
    internal static float Fog(int place) => place < Fogs.Count ? Fogs[place] : 0f;

    /// <summary>Higher is further in front. An empty name, or one that nobody knows, is the default group.</summary>
    public static int Place(string name) => name.Length > 0 && Places.TryGetValue(name, out var place) ? place : Default;
}
