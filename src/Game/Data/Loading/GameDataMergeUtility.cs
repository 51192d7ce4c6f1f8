using System.Collections;

namespace Drovane.Data;

/// <summary>Puts documents of one type together, table by table.</summary>
public sealed class GameDataMergeUtility(Type document)
{
    private readonly List<SheetTable> _tables = SheetTable.AllOf(document);

    /// <summary>Adds the part's rows behind the master's. Rows with the same id both stay, and lookups find the master's.</summary>
    public void Merge(object master, object part)
    {
        foreach (var (_, property) in _tables)
        {
            if (property.GetValue(part) is not IList rows)
                continue;

            if (property.GetValue(master) is not IList table)
                property.SetValue(master, table = (IList)Activator.CreateInstance(property.PropertyType)!);
            foreach (var row in rows)
                table.Add(row);
        }
    }
}
