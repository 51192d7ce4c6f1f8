using System.Reflection;

namespace Drovane.Data;

/// <summary>A rule that the values of a column must keep. Tests run the rules over all game data.</summary>
[AttributeUsage(AttributeTargets.Property)]
public abstract class ValidateBase(bool allowEmpty) : Attribute
{
    public bool AllowEmpty { get; } = allowEmpty;

    /// <summary>Whether the value, written as text, is right for its row property in its table.</summary>
    public abstract bool Validate(object data, string value, PropertyInfo sheetProperty, PropertyInfo valueProperty);

    /// <summary>Names the rule for a message.</summary>
    public abstract string ConditionsToString(string value);
}
