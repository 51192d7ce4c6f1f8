namespace Drovane.Engine;

/// <summary>The way from a model to one of its values, such as Item.Name. Walked anew at every reading.</summary>
internal sealed class ValuePath(string[] names)
{
    public static readonly ValuePath Itself = new([]);

    // The reader that each step used last. It mostly fits again, since one place shows models of one class.
    private readonly (Type Class, Reader Reader)[] _last = new (Type, Reader)[names.Length];

    public IReadOnlyList<string> Names => names;

    public static ValuePath Parse(string text) => text == "." ? Itself : new(text.Split('.'));

    /// <summary>This way, then another.</summary>
    public ValuePath Then(ValuePath next) => names.Length == 0 ? next : next.Names.Count == 0 ? this : new([.. names, .. next.Names]);

    /// <summary>Nothing, if anything on the way is nothing.</summary>
    public Value Read(object? model)
    {
        var value = Value.Of(model);
        for (var i = 0; i < names.Length && !value.IsNull; i++)
        {
            var owner = value.Boxed()!;
            ref var last = ref _last[i];
            if (last.Class != owner.GetType())
                last = (owner.GetType(), Reader.Find(owner.GetType(), names[i])
                    ?? throw new MissingMemberException($"{owner.GetType().Name} has no property {names[i]}"));
            value = last.Reader.Read(owner);
        }
        return value;
    }

    public override string ToString() => names.Length == 0 ? "." : string.Join('.', names);
}
