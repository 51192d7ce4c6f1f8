using System.Collections;
using System.Reflection;

namespace Drovane.Engine;

/// <summary>A property as copies, files and bindings reach it: without boxes where they matter.</summary>
internal abstract class Member
{
    public string Name { get; private set; } = "";

    public Type Type { get; private set; } = typeof(object);

    /// <summary>What the items of a list are; null for a single value.</summary>
    public Type? ItemType { get; private set; }

    /// <summary>Holds things that have a place in a tree or an id of their own, rather than values that are written out.</summary>
    public bool IsLink { get; private set; }

    public abstract Type Owner { get; }

    public AuthoredAttribute Authored { get; private set; } = null!;

    /// <summary>Reads what is written for it; null where nothing can be.</summary>
    public abstract Delegate? Parser { get; }

    /// <summary>What may be written for it, for error messages.</summary>
    public abstract string Expected { get; }

    /// <summary>The names to choose from, where there are some.</summary>
    public IEnumerable<string> Choices => Type.IsEnum ? Enum.GetNames(Type) : [];

    public static Member Of(PropertyInfo property, string? name = null)
    {
        var member = (Member)Activator.CreateInstance(typeof(Member<,>).MakeGenericType(property.DeclaringType!, property.PropertyType))!;
        member.Bind(property);
        member.Name = name ?? property.Name;
        return member;
    }

    public abstract object? Get(object owner);

    public abstract void Set(object owner, object? value);

    /// <summary>Sets the value written in a text, or answers false when it is none of this type.</summary>
    public abstract bool Read(object owner, string text);

    /// <summary>Sets a value that comes from a model, turned into this type.</summary>
    public abstract void Take(object owner, in Value value, ref Kept kept);

    /// <summary>Carries the value from an original to its copy.</summary>
    public abstract void Copy(object from, object to, TreeCopy tree);

    /// <summary>Adds to a list.</summary>
    public void Append(object owner, object item)
    {
        var present = (IEnumerable?)Get(owner) ?? Array.Empty<object>();
        if (present is IList { IsFixedSize: false, IsReadOnly: false } growing)
            growing.Add(item);
        else
            SetItems(owner, present.Cast<object>().Append(item));
    }

    /// <summary>Sets a list of whatever kind the property wants.</summary>
    public void SetItems(object owner, IEnumerable<object?> items)
    {
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(ItemType!))!;
        foreach (var item in items)
            list.Add(item);
        if (Type.IsArray)
        {
            var array = Array.CreateInstance(ItemType!, list.Count);
            list.CopyTo(array, 0);
            list = array;
        }
        Set(owner, list);
    }

    /// <summary>
    /// Says which property it reaches. Constructors with arguments would each have reflection compile a call first. Whoever kept the
    /// property would keep all that reflection knows of its class.
    /// </summary>
    protected virtual void Bind(PropertyInfo property)
    {
        Authored = property.GetCustomAttribute<AuthoredAttribute>(inherit: true) ?? new();
        Type = property.PropertyType;
        ItemType = ItemsOf(Type);
        IsLink = Links.CanLeadTo(ItemType ?? Type);
    }

    private static Type? ItemsOf(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();

        if (!type.IsGenericType)
            return null;

        var open = type.GetGenericTypeDefinition();
        return open == typeof(List<>) || open == typeof(IReadOnlyList<>) || open == typeof(IList<>) ? type.GenericTypeArguments[0] : null;
    }
}

internal sealed class Member<TOwner, T> : Member where TOwner : class
{
    // A member of type object holds what a model gave it; that belongs to the model.
    private static readonly bool IsPlain = typeof(T).IsValueType || typeof(T) == typeof(string) || typeof(T) == typeof(object);

    private Func<TOwner, T> _get = null!;
    private Action<TOwner, T> _set = null!;

    public override Type Owner => typeof(TOwner);

    public override Delegate? Parser => TextForm<T>.Parser;

    public override string Expected => TextForm<T>.Expected;

    public override object? Get(object owner) => _get((TOwner)owner);

    public override void Set(object owner, object? value) => _set((TOwner)owner, (T)value!);

    public override bool Read(object owner, string text)
    {
        if (TextForm<T>.Parser is not { } parser || !parser(text, out var value))
            return false;

        _set((TOwner)owner, value);
        return true;
    }

    public override void Take(object owner, in Value value, ref Kept kept)
    {
        if (value.TryGet(out T? same))
            _set((TOwner)owner, same!);
        else if (Conversion.TryTo<T>(value, ref kept, out var converted))
            _set((TOwner)owner, converted!);
    }

    public override void Copy(object from, object to, TreeCopy tree)
    {
        var value = _get((TOwner)from);
        _set((TOwner)to, IsPlain ? value : (T)tree.Counterpart(value)!);
    }

    protected override void Bind(PropertyInfo property)
    {
        base.Bind(property);
        _get = property.GetMethod!.CreateDelegate<Func<TOwner, T>>();
        _set = property.SetMethod!.CreateDelegate<Action<TOwner, T>>();
    }
}
