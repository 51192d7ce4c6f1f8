using System.Collections.Concurrent;
using System.Reflection;

namespace Drovane.Engine;

/// <summary>Reads one public property of a model.</summary>
internal abstract class Reader
{
    private static readonly ConcurrentDictionary<(Type, string), Reader?> Known = new();

    public abstract Type Type { get; }

    public abstract Value Read(object owner);

    /// <summary>Says which property it reads. Constructors with arguments would each have reflection compile a call first.</summary>
    protected abstract void Bind(PropertyInfo property);

    /// <summary>The property of a class or of what it derives from; null if it has none of that name.</summary>
    public static Reader? Find(Type type, string name) => Known.GetOrAdd((type, name), static key => Make(key.Item1, key.Item2));

    private static Reader? Make(Type type, string name)
    {
        if (Property(type, name) is not { } property)
            return null;

        var reader = property.DeclaringType!.IsValueType
            ? new StructReader()
            : (Reader)Activator.CreateInstance(typeof(Reader<,>).MakeGenericType(property.DeclaringType, property.PropertyType))!;
        reader.Bind(property);
        return reader;
    }

    // One class after the other, since a derived one may replace a property by another of the same name.
    private static PropertyInfo? Property(Type type, string name)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        for (var t = type; t is not null; t = t.BaseType)
            if (t.GetProperty(name, own) is { GetMethod.IsPublic: true } property)
                return property;

        return type.IsInterface ? type.GetInterfaces().Select(i => i.GetProperty(name)).FirstOrDefault(p => p is not null) : null;
    }

    private sealed class StructReader : Reader
    {
        private PropertyInfo? _property;

        public override Type Type => _property!.PropertyType;

        public override Value Read(object owner) => Value.Of(_property!.GetValue(owner));

        protected override void Bind(PropertyInfo property) => _property = property;
    }
}

internal sealed class Reader<TOwner, T> : Reader where TOwner : class
{
    private Func<TOwner, T>? _get;

    public override Type Type => typeof(T);

    public override Value Read(object owner) => Value.Of(_get!((TOwner)owner));

    protected override void Bind(PropertyInfo property) => _get = property.GetMethod!.CreateDelegate<Func<TOwner, T>>();
}
