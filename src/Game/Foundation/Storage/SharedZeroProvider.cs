using Newtonsoft.Json.Serialization;

namespace Drovane.Foundation;

/// <summary>Most numbers of a save are zero, and each would be boxed only to be left out. Here they share one box.</summary>
internal sealed class SharedZeroProvider<TOwner, TValue>(IValueProvider usual, Func<TOwner, TValue> read) : IValueProvider
    where TValue : struct, IEquatable<TValue>
{
    private readonly object _zero = default(TValue);

    public object GetValue(object target) => read((TOwner)target) is var value && value.Equals(default) ? _zero : value;

    public void SetValue(object target, object? value) => usual.SetValue(target, value);
}
