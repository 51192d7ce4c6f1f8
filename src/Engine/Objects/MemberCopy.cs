using System.Reflection;

namespace Drovane.Engine;

/// <summary>Carries one authored member from an original to its copy.</summary>
internal abstract class MemberCopy
{
    public abstract void Copy(object from, object to, TreeCopy tree);

    public static MemberCopy[] AllOf(Type type)
    {
        var copies = new List<MemberCopy>();
        var seen = new HashSet<string>();
        // Setters may be private to a base class, so each class answers for its own.
        for (var t = type; t is not null && t != typeof(object); t = t.BaseType)
            foreach (var property in t.GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (property.IsDefined(typeof(AuthoredAttribute), inherit: true) && property.SetMethod is not null && seen.Add(property.Name))
                    copies.Add(Of(property));
        return [.. copies];
    }

    private static MemberCopy Of(PropertyInfo property)
    {
        var kind = property.PropertyType.IsValueType || property.PropertyType == typeof(string) ? typeof(PlainCopy<,>) : typeof(LinkedCopy<,>);
        return (MemberCopy)Activator.CreateInstance(kind.MakeGenericType(property.DeclaringType!, property.PropertyType), property)!;
    }

    private sealed class PlainCopy<TOwner, T>(PropertyInfo property) : MemberCopy where TOwner : class
    {
        private readonly Func<TOwner, T> _get = property.GetMethod!.CreateDelegate<Func<TOwner, T>>();
        private readonly Action<TOwner, T> _set = property.SetMethod!.CreateDelegate<Action<TOwner, T>>();

        public override void Copy(object from, object to, TreeCopy tree) => _set((TOwner)to, _get((TOwner)from));
    }

    private sealed class LinkedCopy<TOwner, T>(PropertyInfo property) : MemberCopy where TOwner : class where T : class
    {
        private readonly Func<TOwner, T?> _get = property.GetMethod!.CreateDelegate<Func<TOwner, T?>>();
        private readonly Action<TOwner, T?> _set = property.SetMethod!.CreateDelegate<Action<TOwner, T?>>();

        public override void Copy(object from, object to, TreeCopy tree) => _set((TOwner)to, (T?)tree.Counterpart(_get((TOwner)from)));
    }
}
