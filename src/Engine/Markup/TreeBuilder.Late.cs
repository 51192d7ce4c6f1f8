namespace Drovane.Engine;

// What must wait until the tree stands: references, bindings and handlers.
internal sealed partial class TreeBuilder
{
    private static readonly Member OuterModel = Member.Of(typeof(Scope).GetProperty(nameof(Scope.Outer),
        System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!);

    private readonly List<Late> _late = [];
    private readonly Dictionary<object, Late> _lastLateOf = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<SceneObject, ScopeDraft> _drafts = [];

    // Patterns hang below nothing; this is where they were written.
    private readonly Dictionary<SceneObject, SceneObject> _outside = [];
    private readonly HashSet<string> _removed = [];
    private readonly HashSet<object> _gone = new(ReferenceEqualityComparer.Instance);

    // What a template says about itself by its name still holds in an element that has another.
    private readonly HashSet<(SceneObject Object, string Name)> _everNamed = [];

    private ScopeDraft DraftOf(SceneObject o, bool isNeeded = true)
    {
        if (!_drafts.TryGetValue(o, out var draft))
            _drafts.Add(o, draft = new(o) { IsNeeded = isNeeded });
        return draft;
    }

    // The class an element is named after stands first on its object.
    private static bool IsView(SceneObject o) => o.Components is [IModelView, ..];

    /// <summary>A view has a scope of its own, and Model leads everything from here down to another value.</summary>
    private Setting Enter(SceneObject o, MarkupElement element, Setting around)
    {
        // What an element starts from is entered after the element itself, which has the last word.
        var isSettled = around.Object == o && around.HasModel;
        var inside = around with { Object = o, HasModel = isSettled || element.Find(ModelAttribute) is not null };
        if (IsView(o) && around.Scope!.Root != o)
            inside = inside with { Scope = DraftOf(o), Model = ValuePath.Itself };
        if (isSettled || element.Find(ModelAttribute) is not { } model)
            return inside;

        if (!model.Text.StartsWith('{'))
            inside.Scope!.SetModelClass(model);
        else if (inside.Scope != around.Scope)
            Bind(inside.Scope!.Scope, OuterModel, model, around);
        else if (Parse(model, false, around.Model) is BoundPath { ConverterName: null, IsNot: false } path)
            inside = inside with { Model = path.Path };
        else
            throw model.Place.Error($"{ModelAttribute} needs one value of the model around it, such as {{Profile}}");
        return inside;
    }

    // Apart from its caller, which would otherwise make room for the captured values with every attribute.
    private void LinkLater(object owner, Member member, MarkupAttribute attribute, SceneObject? around) =>
        DoLater(owner, member, around, () => Link(owner, member, attribute, around));

    private void Bind(object owner, Member member, MarkupAttribute attribute, Setting setting)
    {
        if (setting.Scope is not { } scope)
            throw attribute.Place.Error("there is no view around it to bind to");

        var binding = new BindingPlan(member, Parse(attribute, member.Type == typeof(IReadOnlyList<object>), setting.Model),
            attribute.Place);
        DoLater(owner, member, setting.Object, () => scope.Add(owner, binding));
    }

    private void Handle(object owner, Member member, MarkupAttribute attribute, Setting setting)
    {
        if (setting.Scope is not { } scope)
            throw attribute.Place.Error("there is no view around it whose method could be called");

        try
        {
            var handler = new HandlerPlan(member, Handler.Parse(attribute.Text, setting.Model), attribute.Place);
            DoLater(owner, member, setting.Object, () => scope.Add(owner, handler));
        }
        catch (FormatException error)
        {
            throw attribute.Place.Error(error.Message);
        }
    }

    private static BoundValue Parse(MarkupAttribute attribute, bool isList, ValuePath from)
    {
        try
        {
            return BoundValue.Parse(attribute.Text, isList, from);
        }
        catch (FormatException error)
        {
            throw attribute.Place.Error(error.Message);
        }
    }

    private void DoLater(object owner, Member member, SceneObject? around, Action action)
    {
        Override(owner, member);
        var late = new Late(member, around, action, _lastLateOf.GetValueOrDefault(owner));
        _late.Add(late);
        _lastLateOf[owner] = late;
    }

    /// <summary>A member is set anew: what was to be done for it counts no more.</summary>
    private void Override(object owner, Member member)
    {
        for (var late = _lastLateOf.GetValueOrDefault(owner); late is not null; late = late.Before)
            if (late.Member == member)
                late.IsVoid = true;
    }

    private void Finish()
    {
        if (_gone.Count > 0)
            foreach (var part in _makers.Keys)
                if (part is not SceneObject)
                    ForgetWhatIsGone(part);
        foreach (var late in _late)
        {
            if (late.IsVoid || (late.Around is { } around && _gone.Contains(around)))
                continue;

            try
            {
                late.Do();
            }
            catch (MarkupException error) when (Problems.Take(error))
            {
                // The check wants to know of the next one too.
            }
        }
        foreach (var draft in _drafts.Values)
        {
            draft.Finish();
            if (IsView(draft.Root))
                FillByName(draft.Root.Components[0]);
        }
    }

    /// <summary>A view finds its widgets by the names of its members.</summary>
    private static void FillByName(Component view)
    {
        foreach (var member in Members.Of(view.GetType()).Named)
            if (member is { IsLink: true, ItemType: null } && member.Get(view) is null && FindBelow(view.Object, member.Name) is { } named
                && Fitting(named, member.Type) is { } fitting)
                member.Set(view, fitting);
    }

    private void Link(object owner, Member member, MarkupAttribute attribute, SceneObject? around)
    {
        if (member.ItemType is { } type)
            member.SetItems(owner, attribute.Text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                .Select(part => Find(type, part, attribute.Place, around)).Where(found => found is not null));
        else
            member.Set(owner, attribute.Text.Length == 0 ? null : Find(member.Type, attribute.Text, attribute.Place, around));
    }

    private object? Find(Type type, string text, FilePlace place, SceneObject? around)
    {
        if (!text.StartsWith('#'))
            return Links.Asset(type, text, place);

        var name = text[1..];
        var found = FindNear(around, name) ?? FindRenamed(around, name);
        if (found is null)
            return _removed.Contains(name) ? null
                : throw place.Error($"there is no element named {name} in this file" + Guess.For(name,
                    _makers.Keys.OfType<SceneObject>().Select(o => o.Name)));

        return Fitting(found, type) ?? throw place.Error($"{name} has no {type.Name}");
    }

    /// <summary>Below first, then around.</summary>
    private SceneObject? FindNear(SceneObject? from, string name)
    {
        var crossed = new List<SceneObject>();
        for (var o = from; o is not null;)
        {
            if ((o.Name == name ? o : FindBelow(o, name)) is { } found)
            {
                foreach (var pattern in crossed)
                    pattern.LeadsOut = true;
                return found;
            }

            if (o.Parent is { } parent)
                o = parent;
            else if (_outside.TryGetValue(o, out var owner))
            {
                crossed.Add(o);
                o = owner;
            }
            else
                return null;
        }
        return null;
    }

    private SceneObject? FindRenamed(SceneObject? from, string name)
    {
        var o = from;
        while (o is not null && !_everNamed.Contains((o, name)))
            o = o.Parent;
        return _removed.Contains(name) ? null : o;
    }

    private static SceneObject? FindBelow(SceneObject o, string name)
    {
        foreach (var child in o.ChildList)
            if (child.Name == name)
                return child;

        foreach (var child in o.ChildList)
            if (FindBelow(child, name) is { } found)
                return found;

        return null;
    }

    private sealed record Late(Member Member, SceneObject? Around, Action Do, Late? Before)
    {
        public bool IsVoid { get; set; }
    }
}
