using System.Globalization;
using System.Reflection;

namespace Drovane.Data;

public sealed class ValidateUnique(bool allowEmpty = false) : ValidateBase(allowEmpty)
{
    public override bool Validate(object data, string value, PropertyInfo sheetProperty, PropertyInfo valueProperty) =>
        Tables.CountRows(data, sheetProperty, valueProperty.Name, value) == 1;

    public override string ConditionsToString(string value) => $"Validate {value} is unique in its column";
}

/// <summary>The value names a row of another table.</summary>
public sealed class ValidateExistsAttribute(string collectionName, string propertyName = "Id",
    bool allowEmpty = false) : ValidateBase(allowEmpty)
{
    public override bool Validate(object data, string value, PropertyInfo sheetProperty, PropertyInfo valueProperty) =>
        Tables.HasRow(data, collectionName, propertyName, value);

    public override string ConditionsToString(string value) => $"Validate {value} exists as {collectionName}.{propertyName}";
}

public sealed class ValidateDateTimeAttribute(bool allowEmpty = false) : ValidateBase(allowEmpty)
{
    public override bool Validate(object data, string value, PropertyInfo sheetProperty, PropertyInfo valueProperty) =>
        DateTime.TryParse(value, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out _);

    public override string ConditionsToString(string value) => $"Validate {value} is a date string";
}

public sealed class ValidateDurationAttribute(bool allowEmpty = false) : ValidateBase(allowEmpty)
{
    public override bool Validate(object data, string value, PropertyInfo sheetProperty, PropertyInfo valueProperty) =>
        ModelTimeHelpers.GetDurationInMilliseconds(value) != 0;

    public override string ConditionsToString(string value) => $"Validate {value} is a duration string";
}

public sealed class ValidateNotEmpty() : ValidateBase(allowEmpty: false)
{
    public override bool Validate(object data, string value, PropertyInfo sheetProperty, PropertyInfo valueProperty) => true;

    public override string ConditionsToString(string value) => $"{value} is Empty";
}

/// <summary>The lists of one row that belong to the same group hold no text twice between them.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ValidateUniqueStringList(string collectionName) : Attribute
{
    public string CollectionName { get; } = collectionName;
}
