using System.Collections;
using System.Reflection;

namespace Drovane.Data;

/// <summary>A value that breaks its rule. Rows count from 0; a fault between several columns names none.</summary>
public sealed record ValidationFailure(SheetTable Table, int Row, PropertyInfo? Property, string Message);

/// <summary>Checks a whole document against the rules on its row types.</summary>
public static class Validator
{
    public static List<string> Validate(object dataObject) => FindFailures(dataObject).ConvertAll(failure => failure.Message);

    public static List<ValidationFailure> FindFailures(object dataObject)
    {
        List<ValidationFailure> failures = [];
        foreach (var table in SheetTable.AllOf(dataObject.GetType()).Where(table => !table.Sheet.IsSingleInstance))
        {
            var properties = table.Property.PropertyType.GetGenericArguments()[0].GetProperties();
            var rules = properties.Select(property => (Property: property, Rule: property.GetCustomAttribute<ValidateBase>())).ToList();
            var number = 0;
            foreach (var row in (IEnumerable)table.Property.GetValue(dataObject)!)
            {
                foreach (var (property, rule) in rules)
                    if (rule is not null)
                        CheckProperty(dataObject, row, table, number, property, rule, failures);
                CheckGroups(row, table, number, properties, failures);
                number++;
            }
        }
        return failures;
    }

    /// <summary>Throws when the value breaks the rule. An empty text counts as no value.</summary>
    public static void ValidateAttribute(
        object data, object row, object? value, PropertyInfo sheetProperty, PropertyInfo valueProperty, ValidateBase attribute)
    {
        var column = $"{sheetProperty.Name}.{valueProperty.Name}";
        var text = Tables.AsText(value);
        if (text == "")
        {
            if (!attribute.AllowEmpty)
                throw new ValidationException($"Data validation failed: {column} is null in {column} in row {Write(row)}");
        }
        else if (!attribute.Validate(data, text, sheetProperty, valueProperty))
        {
            throw new ValidationException(
                $"Data validation failed: condition [{attribute.ConditionsToString(text)}] failed in {column} in row {Write(row)}");
        }
    }

    /// <summary>Throws when a text stands twice in the lists of one group. Groups and lists go by name.</summary>
    public static void ValidateUniqueLists(Dictionary<string, Dictionary<string, List<string>>> uniqueLists)
    {
        foreach (var (group, lists) in uniqueLists)
        {
            HashSet<string> seen = [];
            foreach (var text in lists.Values.SelectMany(list => list))
                if (!seen.Add(text))
                    throw new ValidationException(
                        $"Data validation failed: condition [duplicate value {text}] in {group} lists! The values must be unique!");
        }
    }

    private static void CheckProperty(
        object data, object row, SheetTable table, int number, PropertyInfo property, ValidateBase rule, List<ValidationFailure> failures)
    {
        var value = property.GetValue(row);
        foreach (var single in ReflectionHelpers.IsListProperty(property) ? (IEnumerable)value! : new[] { value })
            Collect(() => ValidateAttribute(data, row, single, table.Property, property, rule), table, number, property, failures);
    }

    private static void CheckGroups(object row, SheetTable table, int number, PropertyInfo[] properties, List<ValidationFailure> failures)
    {
        var groups = properties
            .Where(property => property.IsDefined(typeof(ValidateUniqueStringList)))
            .GroupBy(property => property.GetCustomAttribute<ValidateUniqueStringList>()!.CollectionName)
            .ToDictionary(group => group.Key, group => group.ToDictionary(property => property.Name,
                property => (List<string>)property.GetValue(row)!));
        if (groups.Count > 0)
            Collect(() => ValidateUniqueLists(groups), table, number, null, failures);
    }

    private static void Collect(Action check, SheetTable table, int number, PropertyInfo? property, List<ValidationFailure> failures)
    {
        try
        {
            check();
        }
        catch (Exception error) when (error is ValidationException or ArgumentException)
        {
            // The next row with the same clash between lists would say nothing new.
            if (property is not null || failures.TrueForAll(failure => failure.Message != error.Message))
                failures.Add(new ValidationFailure(table, number, property, error.Message));
        }
    }

    private static string Write(object row) => JsonSerialization.SerializeObject(row);
}
