using System.Reflection;

namespace Drovane.Data;

/// <summary>A property of a document that is written in a sheet of its own.</summary>
public sealed record SheetTable(SheetAttribute Sheet, PropertyInfo Property)
{
    /// <summary>All sheets of a document type, in the order in which it declares them.</summary>
    public static List<SheetTable> AllOf(Type document)
    {
        List<SheetTable> tables = [];
        foreach (var property in document.GetProperties())
            if (property.GetCustomAttribute<SheetAttribute>() is { } sheet
                && (sheet.IsSingleInstance || ReflectionHelpers.IsListProperty(property)))
                tables.Add(new SheetTable(sheet, property));
        return tables;
    }
}
