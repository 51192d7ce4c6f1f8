namespace Drovane.Foundation;

/// <summary>
/// Writes the member even when it equals its type's default. Needed wherever the constructor sets another value:
/// left out, a stored 0 or false would come back as that value.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class AlwaysWriteAttribute : Attribute;
