using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Drovane.Data;

/// <summary>Finds rows of a document whose tables are known by name only.</summary>
internal static class Tables
{
    public static bool HasRow(object data, string table, string property, string value)
    {
        var wanted = value.Trim();
        return Values(data, Find(data, table), property).Any(text => text == wanted);
    }

    public static int CountRows(object data, PropertyInfo table, string property, string value) =>
        Values(data, table, property).Count(text => text == value);

    public static string AsText(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    private static PropertyInfo Find(object data, string table) =>
        data.GetType().GetProperty(table) ?? throw new ArgumentException($"There is no table {table}");

    private static IEnumerable<string> Values(object data, PropertyInfo table, string property)
    {
        var column = table.PropertyType.GetGenericArguments()[0].GetProperty(property)
            ?? throw new ArgumentException($"{table.Name} has no property {property}");
        return from object row in (IEnumerable)table.GetValue(data)! select AsText(column.GetValue(row));
    }
}
