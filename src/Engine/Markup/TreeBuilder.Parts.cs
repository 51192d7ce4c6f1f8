using System.Collections;

namespace Drovane.Engine;

// What stands inside an element: objects, components and definitions, each in the member that holds it.
internal sealed partial class TreeBuilder
{
    private void AddChildren(MarkupElement element, object? holder, Setting setting)
    {
        foreach (var child in element.Children)
        {
            try
            {
                if (child.Name == RemoveElement)
                    Remove(child, holder, setting);
                else if (ClassOf(child) is not { } type || IsNode(type))
                    AddObject(child, element, holder, setting);
                else
                    AddPart(child, type, element, holder, setting);
            }
            catch (MarkupException error) when (Problems.Take(error))
            {
            }
        }
    }

    private void AddObject(MarkupElement child, MarkupElement parent, object? holder, Setting setting)
    {
        var around = setting.Object ?? throw child.Place.Error($"{child.Name} needs an {ObjectElement} around it");
        var member = MemberFor(child, holder, () => holder is null ? null : Members.Of(holder.GetType()).Patterns);
        var isPattern = member is { Authored.Patterns: true };
        var name = child["Name"] ?? child.Name;
        var siblings = isPattern ? (IEnumerable<SceneObject>)member!.Get(holder!)! : around.ChildList;
        var o = siblings.FirstOrDefault(o => o.Name == name && IsInherited(o, parent));
        var isNew = o is null;
        if (o is null)
        {
            o = SceneObject.CreateInert(child.Name);
            if (isPattern)
                _outside.Add(o, around);
            else
                o.AttachBuilt(around);
        }
        _makers[o] = parent;
        AddNode(o, child);
        Fill(o, child, isPattern ? new(o, DraftOf(o), ValuePath.Itself) : setting);
        if (isNew && member is not null)
            Place(holder!, member, Fitting(o, member.ItemType ?? member.Type) ?? throw child.Place.Error($"{member.Name} holds no {child.Name}"));
    }

    private void AddPart(MarkupElement child, Type type, MarkupElement parent, object? holder, Setting setting)
    {
        var isComponent = type.IsSubclassOf(typeof(Component));
        if (isComponent && setting.Object is null)
            throw child.Place.Error($"{child.Name} needs an {ObjectElement} around it");

        var member = MemberFor(child, holder, () => holder is null ? null : Members.Of(holder.GetType())
            .Holding(type, m => m.ItemType is not null || m.Get(holder) is not { } held || IsInherited(held, parent)));
        if (member is null && !(isComponent && (holder is null || IsNode(holder.GetType()))))
            throw child.Place.Error(holder is null ? $"{child.Name} belongs inside a component" : $"{holder.GetType().Name} has no place for a {child.Name}");

        var part = FindInherited(member is null ? setting.Object!.Components : Held(holder!, member), child, type, parent, !isComponent && member!.ItemType is not null);
        var isNew = part is null;
        part ??= TreeCopy.Create(type);
        _makers[part] = parent;
        if (isNew && part is Component component)
            setting.Object!.Attach(component);
        Problems.Note(part, child, id);
        FillPart(part, child, setting);
        if (isNew && member is not null)
            Place(holder!, member, part);
    }

    /// <summary>The member named by In, else the one that is meant anyway.</summary>
    private static Member? MemberFor(MarkupElement child, object? holder, Func<Member?> usual)
    {
        if (child.Find(InAttribute) is not { } named)
            return usual();

        return holder is null ? throw named.Place.Error("there is no component around it")
            : Members.Of(holder.GetType()).Find(named.Text) is { IsLink: true } member ? member
            : throw named.Place.Error($"{holder.GetType().Name} has no member {named.Text} that holds elements");
    }

    /// <summary>In a list definitions are known by their names; everything else is known by its class.</summary>
    private object? FindInherited(IEnumerable<object> known, MarkupElement child, Type type, MarkupElement parent, bool byName)
    {
        var inherited = known.Where(k => type.IsInstanceOfType(k) && IsInherited(k, parent)).ToList();
        return byName
            ? child["Name"] is { } name ? inherited.Find(k => ((Definition)k).Name == name) : null
            : inherited.Find(k => k.GetType() == type) ?? inherited.FirstOrDefault();
    }

    private bool IsInherited(object thing, MarkupElement parent) => _makers.TryGetValue(thing, out var maker) && maker != parent;

    private void Place(object holder, Member member, object thing)
    {
        _late.Remove((holder, member));
        if (member.ItemType is null)
            member.Set(holder, thing);
        else
            member.Append(holder, thing);
    }

    private static object? Fitting(SceneObject o, Type type) => type == typeof(SceneObject) ? o : o.Components.Find(type.IsInstanceOfType);

    private void Remove(MarkupElement remove, object? holder, Setting setting)
    {
        var removed = (remove["Name"], remove["Class"]) switch
        {
            ({ } name, null) => (object?)setting.Object?.ChildList.Find(c => c.Name == name) ?? HeldBy(holder).OfType<Definition>().FirstOrDefault(d => d.Name == name),
            (null, { } type) => HeldBy(holder).Concat(setting.Object?.Components ?? []).FirstOrDefault(c => c.GetType().Name == type),
            _ => throw remove.Place.Error("Remove needs a Name or a Class"),
        } ?? throw remove.Place.Error($"there is no {remove["Name"] ?? remove["Class"]} to remove");

        if (removed is SceneObject o)
        {
            o.Parent!.ChildList.Remove(o);
            _removed.Add(o.Name);
            foreach (var key in _late.Where(l => l.Value.Around is { } around && (around == o || around.IsBelow(o))).Select(l => l.Key).ToList())
                _late.Remove(key);
        }
        else if (removed is Component component)
            component.Object.Remove(component);
        foreach (var part in _makers.Keys)
            if (part is not SceneObject)
                Forget(part, removed);
    }

    private static IEnumerable<object> HeldBy(object? holder) =>
        holder is null ? [] : Members.Of(holder.GetType()).All.Where(m => m.IsLink).SelectMany(m => Held(holder, m));

    private static IEnumerable<object> Held(object holder, Member member) => member.Get(holder) switch
    {
        null => [],
        IEnumerable items when member.ItemType is not null => items.Cast<object>(),
        var single => [single],
    };

    /// <summary>References to what was removed become empty.</summary>
    private static void Forget(object part, object removed)
    {
        foreach (var member in Members.Of(part.GetType()).All)
        {
            if (!member.IsLink)
                continue;
            if (member.ItemType is null && member.Get(part) == removed)
                member.Set(part, null);
            else if (member.ItemType is not null && member.Get(part) is IList list && list.Contains(removed))
                member.SetItems(part, list.Cast<object>().Where(item => item != removed));
        }
    }
}
