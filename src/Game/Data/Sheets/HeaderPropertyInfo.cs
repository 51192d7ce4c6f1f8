/*
 * Maps a sheet header to a column object that writes cells into rows by reflection. SheetParser
 * gets the column from Create and calls SetValue for cells that aren't empty; in a table one
 * column serves all rows, so it keeps nothing of a row. A header may name a plain property, a
 * list, a property of a list entry as Name[index].Property, or a dictionary entry as Name[key].
 */
using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Drovane.Data;

/// <summary>What a column of a sheet fills, read off its header.</summary>
internal abstract partial class HeaderPropertyInfo
{
    /// <summary>Writes a cell that isn't empty.</summary>
    public abstract void SetValue(object row, string cell);

    /// <summary>
    /// Null when the header names nothing. A list takes one column for each of its entries, all with the same header;
    /// <paramref name="place"/> counts them.
    /// </summary>
    public static HeaderPropertyInfo? Create(Type rowType, string header, int place)
    {
        if (rowType.GetProperty(header) is { } property)
            return ReflectionHelpers.IsListProperty(property) ? new ListColumn(property, place) : new PlainColumn(property);

        // Tried before the dictionary form, whose pattern would match Items[0].Id as well. Once
        // this form matches, a wrong name gives null and the dictionary form isn't tried.
        if (ListIndexer().Match(header) is { Success: true } list)
            return FindList(rowType, list.Groups[1].Value) is { } items
                && ItemType(items).GetProperty(list.Groups[3].Value) is { } itemProperty
                ? new ListItemColumn(items, int.Parse(list.Groups[2].ValueSpan), itemProperty)
                : null;

        return DictionaryIndexer().Match(header) is { Success: true } entry && rowType.GetProperty(entry.Groups[1].Value) is { } map
            && ReflectionHelpers.IsDictionaryProperty(map) ? new DictionaryColumn(map, entry.Groups[2].Value) : null;
    }

    private static PropertyInfo? FindList(Type rowType, string name) =>
        rowType.GetProperty(name) is { } property && ReflectionHelpers.IsListProperty(property) ? property : null;

    private static Type ItemType(PropertyInfo list) => list.PropertyType.GetGenericArguments()[0];

    private static T GetOrCreate<T>(PropertyInfo property, object row) where T : class
    {
        if (property.GetValue(row) is T present)
            return present;

        var created = (T)Activator.CreateInstance(property.PropertyType)!;
        property.SetValue(row, created);
        return created;
    }

    private static void FillUpTo(IList list, int count, Type itemType)
    {
        // Strings need a filler of their own, as they have no constructor without arguments; any
        // other class used as an item must have one.
        while (list.Count < count)
            list.Add(itemType == typeof(string) ? "" : Activator.CreateInstance(itemType));
    }

    [GeneratedRegex(@"(\w+)\[(\d+)\]\.(\w+)")]
    private static partial Regex ListIndexer();

    [GeneratedRegex(@"(\w+)\[(.+)\]")]
    private static partial Regex DictionaryIndexer();

    private sealed class PlainColumn(PropertyInfo property) : HeaderPropertyInfo
    {
        public override void SetValue(object row, string cell) =>
            property.SetValue(row, SheetParser.GetValuefromString(property.PropertyType, cell));
    }

    private sealed class ListColumn(PropertyInfo property, int place) : HeaderPropertyInfo
    {
        private readonly Type _itemType = ItemType(property);

        // Empty cells add nothing by themselves, so that lists of different lengths fit one sheet.
        public override void SetValue(object row, string cell)
        {
            var list = GetOrCreate<IList>(property, row);
            // Restores the gaps of skipped empty cells: for the cells a, empty, c, the column with
            // place 2 pads the list to two entries, then adds c, which gives a, "", c. This relies
            // on cells coming from left to right and on a list that starts empty.
            FillUpTo(list, place, _itemType);
            list.Add(SheetParser.GetValuefromString(_itemType, cell));
        }
    }

    private sealed class ListItemColumn(PropertyInfo property, int index, PropertyInfo itemProperty) : HeaderPropertyInfo
    {
        private readonly Type _itemType = ItemType(property);

        public override void SetValue(object row, string cell)
        {
            var list = GetOrCreate<IList>(property, row);
            // The entry must exist before its property is set: Items[2].Id makes the list at least
            // three long, whatever the order of the columns.
            FillUpTo(list, index + 1, _itemType);
            itemProperty.SetValue(list[index], SheetParser.GetValuefromString(itemProperty.PropertyType, cell));
        }
    }

    private sealed class DictionaryColumn(PropertyInfo property, string key) : HeaderPropertyInfo
    {
        private readonly Type _valueType = property.PropertyType.GetGenericArguments()[1];
        /// <summary>
        /// Converted once, so a key that doesn't fit its type fails when the column is made, before
        /// any cell is written through it.
        /// </summary>
        private readonly object _key = SheetParser.GetValuefromString(property.PropertyType.GetGenericArguments()[0], key)!;

        /// <summary>
        /// The indexer replaces the value of a key that is already there, where Add would throw.
        /// </summary>
        public override void SetValue(object row, string cell) =>
            GetOrCreate<IDictionary>(property, row)[_key] = SheetParser.GetValuefromString(_valueType, cell);
    }
}
