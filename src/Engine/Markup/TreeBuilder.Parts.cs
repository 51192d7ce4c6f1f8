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
                else if (type.IsSubclassOf(typeof(Shorthand)))
                    AddChildren(WriteOut(child, type, setting), holder, setting);
                else
                    AddPart(child, type, element, holder, setting);
            }
            catch (MarkupException error) when (Problems.Take(error))
            {
                // The check wants to know of the next one too.
            }
        }
    }

    private MarkupElement WriteOut(MarkupElement child, Type type, Setting setting)
    {
        var shorthand = (Shorthand)TreeCopy.Create(type);
        Problems.Note(shorthand, child, id);
        FillPart(shorthand, child, setting);
        try
        {
            return MarkupElement.Around(shorthand.WriteOut(), child.Place);
        }
        catch (FormatException error)
        {
            throw child.Place.Error(error.Message);
        }
    }

    private void AddObject(MarkupElement child, MarkupElement parent, object? holder, Setting setting)
    {
        var around = setting.Object ?? throw child.Place.Error($"{child.Name} needs an {ObjectElement} around it");
        var member = child.Find(InAttribute) is { } named ? MemberNamed(named, holder) : holder is null ? null
            : Members.Of(holder.GetType()).Patterns;
        var isPattern = member is { Authored.Patterns: true };
        var siblings = isPattern ? (List<SceneObject>)member!.Get(holder!)! : around.ChildList;
        var o = FindInherited(siblings, child["Name"] ?? child.Name, parent);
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
        Fill(o, child, isPattern ? setting with { Scope = DraftOf(o), Model = ValuePath.Itself } : setting);
        if (isNew && member is not null)
            Place(holder!, member, Fitting(o, member.ItemType ?? member.Type)
                ?? throw child.Place.Error($"{member.Name} holds no {child.Name}"));
    }

    private void AddPart(MarkupElement child, Type type, MarkupElement parent, object? holder, Setting setting)
    {
        var isComponent = type.IsSubclassOf(typeof(Component));
        if (isComponent && setting.Object is null)
            throw child.Place.Error($"{child.Name} needs an {ObjectElement} around it");

        var member = child.Find(InAttribute) is { } named ? MemberNamed(named, holder) : holder is null ? null
            : MemberHolding(type, holder, parent);
        if (member is null && !(isComponent && (holder is null || IsNode(holder.GetType()))))
            throw child.Place.Error(holder is null ? $"{child.Name} belongs inside a component"
                : $"{holder.GetType().Name} has no place for a {child.Name}");

        // In a list definitions are known by their names; everything else is known by its class.
        var part = isComponent || member!.ItemType is null
            ? FindInherited(member is null ? setting.Object!.Components : Held(holder!, member), type, parent)
            : child["Name"] is { } name
            ? Held(holder!, member).FirstOrDefault(d => ((Definition)d).Name == name && IsInherited(d, parent))
            : null;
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

    private static Member MemberNamed(MarkupAttribute name, object? holder) =>
        holder is null ? throw name.Place.Error("there is no component around it")
        : Members.Of(holder.GetType()).Find(name.Text) is { IsLink: true } member ? member
        : throw name.Place.Error($"{holder.GetType().Name} has no member {name.Text} that holds elements");

    /// <summary>The first member that can hold the class and has room. Those that hold just any component are never meant.</summary>
    private Member? MemberHolding(Type type, object holder, MarkupElement parent)
    {
        foreach (var member in Members.Of(holder.GetType()).Links)
        {
            var holds = member.ItemType ?? member.Type;
            if (holds != typeof(Component) && holds.IsAssignableFrom(type)
                && (member.ItemType is not null || member.Get(holder) is not { } held || _makers.GetValueOrDefault(held) != parent))
                return member;
        }
        return null;
    }

    private SceneObject? FindInherited(List<SceneObject> objects, string name, MarkupElement parent)
    {
        foreach (var o in objects)
            if (o.Name == name && IsInherited(o, parent))
                return o;

        return null;
    }

    private object? FindInherited(IEnumerable<object> parts, Type type, MarkupElement parent)
    {
        object? derived = null;
        foreach (var part in parts)
        {
            if (!type.IsInstanceOfType(part) || !IsInherited(part, parent))
                continue;
            if (part.GetType() == type)
                return part;

            derived ??= part;
        }
        return derived;
    }

    private bool IsInherited(object thing, MarkupElement parent) => _makers.TryGetValue(thing, out var maker) && maker != parent;

    private void Place(object holder, Member member, object thing)
    {
        Override(holder, member);
        if (member.ItemType is null)
            member.Set(holder, thing);
        else
            member.Append(holder, thing);
    }

    private static object? Fitting(SceneObject o, Type type) => type == typeof(SceneObject) ? o : o.Components.Find(type.IsInstanceOfType);

    private void Remove(MarkupElement remove, object? holder, Setting setting)
    {
        var patterns = holder is null ? null : Members.Of(holder.GetType()).Patterns?.Get(holder) as List<SceneObject>;
        var removed = (remove["Name"], remove["Class"]) switch
        {
            ({ } name, null) => setting.Object?.ChildList.Find(c => c.Name == name) ?? patterns?.Find(p => p.Name == name)
                ?? (object?)HeldBy(holder).OfType<Definition>().FirstOrDefault(d => d.Name == name),
            (null, { } type) => HeldBy(holder).Concat(setting.Object?.Components ?? []).FirstOrDefault(c => c.GetType().Name == type),
            _ => throw remove.Place.Error("Remove needs a Name or a Class"),
        } ?? throw remove.Place.Error($"there is no {remove["Name"] ?? remove["Class"]} to remove");

        if (removed is SceneObject o)
        {
            (o.Parent?.ChildList ?? patterns!).Remove(o);
            _removed.Add(o.Name);
            NoteGone(o);
        }
        else if (removed is Component component)
            component.Object.Remove(component);
        _gone.Add(removed);
        // Something of the same name may follow in its place.
        if (holder is not null && _makers.ContainsKey(holder))
            ForgetWhatIsGone(holder);
    }

    private void NoteGone(SceneObject o)
    {
        _gone.Add(o);
        foreach (var child in o.ChildList)
            NoteGone(child);
    }

    private static IEnumerable<object> HeldBy(object? holder) =>
        holder is null ? [] : Members.Of(holder.GetType()).Links.SelectMany(m => Held(holder, m));

    private static IEnumerable<object> Held(object holder, Member member) => member.Get(holder) switch
    {
        null => [],
        IEnumerable items when member.ItemType is not null => items.Cast<object>(),
        var single => [single],
    };

    /// <summary>References to what was removed become empty.</summary>
    private void ForgetWhatIsGone(object part)
    {
        foreach (var member in Members.Of(part.GetType()).Links)
        {
            if (member.Get(part) is not { } held)
                continue;

            if (member.ItemType is null)
            {
                if (_gone.Contains(held))
                    member.Set(part, null);
            }
            else if (held is IList list && list.Cast<object>().Any(_gone.Contains))
                member.SetItems(part, list.Cast<object>().Where(item => !_gone.Contains(item)));
        }
    }
}
