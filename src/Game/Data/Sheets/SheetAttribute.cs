namespace Drovane.Data;

/// <summary>The sheet a table is written in. A single-instance sheet lists the properties of one object, one on each row.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SheetAttribute(string sheetName, bool isSingleInstance = false) : Attribute
{
    public string SheetName { get; } = sheetName;

    public bool IsSingleInstance { get; } = isSingleInstance;
}
