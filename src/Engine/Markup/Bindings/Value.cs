using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Drovane.Engine;

/// <summary>A value on its way from a model to a widget. Numbers, colours and the like travel without a box.</summary>
internal struct Value
{
    private Bits _bits;

    /// <summary>The class or struct; null for nothing.</summary>
    public Type? Type { get; private set; }

    /// <summary>The object, unless it is a small struct.</summary>
    public object? Reference { get; private set; }

    public readonly bool IsNull => Type is null;

    public static Value Of<T>(T value)
    {
        var result = new Value();
        if (IsSmall<T>())
        {
            Unsafe.As<Bits, T>(ref result._bits) = value;
            result.Type = typeof(T);
        }
        else
        {
            result.Reference = value;
            result.Type = result.Reference?.GetType();
        }
        return result;
    }

    public readonly bool TryGet<T>([MaybeNullWhen(false)] out T value)
    {
        if (IsSmall<T>() && Reference is null)
        {
            value = Type == typeof(T) ? Small<T>() : default;
            return Type == typeof(T);
        }

        value = Reference is T fitting ? fitting : default;
        return Reference is T;
    }

    /// <summary>Reads a small struct whose type is known.</summary>
    public readonly T Small<T>() => Unsafe.As<Bits, T>(ref Unsafe.AsRef(in _bits));

    /// <summary>As an object, with a box if it needs one.</summary>
    public readonly object? Boxed() =>
        Reference ?? (Type is null ? null : RuntimeHelpers.Box(ref Unsafe.As<Bits, byte>(ref Unsafe.AsRef(in _bits)), Type.TypeHandle));

    public readonly bool IsSame(in Value other) =>
        _bits[0] == other._bits[0] && _bits[1] == other._bits[1] && Type == other.Type && ReferenceEquals(Reference, other.Reference);

    private static bool IsSmall<T>() =>
        typeof(T).IsValueType && default(T) is not null && !RuntimeHelpers.IsReferenceOrContainsReferences<T>()
            && Unsafe.SizeOf<T>() <= Unsafe.SizeOf<Bits>();

    [InlineArray(2)]
    private struct Bits
    {
        private ulong _first;
    }
}

/// <summary>What a value was last turned into, so that nothing is made anew while it stays the same.</summary>
internal struct Kept
{
    public Value From;
    public object? Result;
}
