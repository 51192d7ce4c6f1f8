/*
 * Copies a tree in two passes. Build first makes bare twins of all living objects and their
 * components and notes each pair in _copies; then CopyMembers fills the components, handing this
 * instance to every member so that Counterpart can translate references. The order matters: a
 * member may point at something further down the tree, whose twin must exist by then. Instances
 * are emptied and kept in Spare for the next copy.
 */
using System.Collections;

namespace Drovane.Engine;

/// <summary>Copies a tree of objects with what is authored. References into the tree point into the copy, others stay.</summary>
internal sealed class TreeCopy
{
    private static readonly Stack<TreeCopy> Spare = new();

    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(object From, object To)> _owners = [];

    public static SceneObject Of(SceneObject original)
    {
        // A copy begun while another is under way finds that one's instance taken from the stack,
        // so the two do not share their tables.
        var work = Spare.Count > 0 ? Spare.Pop() : new TreeCopy();
        var copy = work.Build(original, null);
        // Counted by index because CopyPattern may add owners during the loop; they are filled in
        // the same run, where a foreach would throw.
        for (var i = 0; i < work._owners.Count; i++)
            work.CopyMembers(work._owners[i].From, work._owners[i].To);
        work._copies.Clear();
        work._owners.Clear();
        Spare.Push(work);
        return copy;
    }

    /// <summary>The copy of what lies in the tree, a copy of a definition, or the thing itself.</summary>
    public object? Counterpart(object? value)
    {
        switch (value)
        {
            case null:
                return null;
            // Met for the first time, a pattern is built here; after that it is in _copies and the
            // next case finds it.
            case SceneObject { LeadsOut: true } pattern when !_copies.ContainsKey(pattern):
                return CopyPattern(pattern);
            case SceneObject or Component:
                return _copies.GetValueOrDefault(value, value);
            case Definition { IsAsset: false }:
                return _copies.TryGetValue(value, out var known) ? known : CopyDefinition(value);
            case string:
                return value;
            // Lists are not noted in _copies, so one list held by two members becomes two lists.
            case IList list:
                return CopyList(list);
            default:
                return value;
        }
    }

    public static object Create(Type type) => Activator.CreateInstance(type, nonPublic: true)!;

    private SceneObject Build(SceneObject original, SceneObject? parent)
    {
        var copy = original.CopyBare();
        _copies.Add(original, copy);
        if (parent is not null)
            copy.AttachBuilt(parent);
        foreach (var component in original.Components)
        {
            var twin = (Component)Create(component.GetType());
            copy.Attach(twin);
            _copies.Add(component, twin);
            _owners.Add((component, twin));
        }
        foreach (var child in original.ChildList)
            if (child.IsAlive)
                Build(child, copy);
        return copy;
    }

    private void CopyMembers(object from, object to)
    {
        if (from is Component { Enabled: false })
            ((Component)to).Enabled = false;
        foreach (var member in Members.Of(from.GetType()).All)
            member.Copy(from, to, this);
    }

    private object CopyDefinition(object original)
    {
        var copy = Create(original.GetType());
        // Noted before its members are copied, so that definitions which refer to each other in a
        // circle come to an end.
        _copies.Add(original, copy);
        ((Definition)copy).Name = ((Definition)original).Name;
        CopyMembers(original, copy);
        return copy;
    }

    private SceneObject CopyPattern(SceneObject pattern)
    {
        var copy = Build(pattern, null);
        copy.MakeInert();
        copy.LeadsOut = true;
        return copy;
    }

    private IList CopyList(IList list)
    {
        // An array gets its full length at once and is filled by index, since it cannot grow;
        // other lists start empty and are added to.
        var copy = list is Array array
            ? Array.CreateInstance(array.GetType().GetElementType()!, array.Length)
            : (IList)Create(list.GetType());
        for (var i = 0; i < list.Count; i++)
        {
            if (copy.IsFixedSize)
                copy[i] = Counterpart(list[i]);
            else
                copy.Add(Counterpart(list[i]));
        }
        return copy;
    }
}
