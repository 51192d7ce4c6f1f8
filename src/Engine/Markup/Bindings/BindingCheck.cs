/*
 * Checks a template's bindings and handlers against the classes of its models, with no model at
 * hand, and adds what can't work to the caller's list of faults. Examine walks the tree of
 * objects: first an object's scope, then the patterns of its components, then its children. That
 * order matters, because checking a scope notes in _shown which classes its lists and inner scopes
 * will get, and the walk looks them up further in. A class that can't be told is not in itself a
 * fault.
 */
namespace Drovane.Engine;

/// <summary>Follows the bindings of a template through the classes of its models.</summary>
internal sealed class BindingCheck(List<string> faults)
{
    // The classes of the items that lists show, and of the models given to scopes further in.
    private readonly Dictionary<object, Type> _shown = new(ReferenceEqualityComparer.Instance);

    public void Examine(SceneObject template) => Examine(template, [template]);

    /// <param name="o">An object of the template.</param>
    /// <param name="around">Where the views stand whose methods buttons may call: for a pattern the tree it belongs to comes after its
    /// own.</param>
    private void Examine(SceneObject o, SceneObject[] around)
    {
        if (o.Get<Scope>() is { } scope)
            Examine(scope, ModelOf(o, scope), around);
        foreach (var component in o.Components)
            if (Members.Of(component.GetType()).Patterns is { } member)
                foreach (var pattern in (IEnumerable<SceneObject>)member.Get(component)!)
                {
                    // The item class was noted for the component when the scope that binds its
                    // list was checked; the pattern's own scope now takes it over.
                    if (_shown.TryGetValue(component, out var item))
                        _shown[pattern.Require<Scope>()] = item;
                    // A climb through parents ends at the top of the pattern's own tree, so o and
                    // the outer entries let the search for a button's method go on from the list
                    // outwards.
                    Examine(pattern, [pattern, o, .. around]);
                }
        foreach (var child in o.ChildList)
            Examine(child, around);
    }

    /// <summary>Null where nothing tells the class, as in a style that any view may use.</summary>
    private Type? ModelOf(SceneObject o, Scope scope) =>
        o.Components.SelectMany(c => c.GetType().GetInterfaces())
            .FirstOrDefault(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IModelView<>))?.GenericTypeArguments[0]
        ?? scope.ModelClass ?? _shown.GetValueOrDefault(scope);

    private void Examine(Scope scope, Type? model, SceneObject[] around)
    {
        for (var i = 0; i < scope.Plan.Bindings.Count; i++)
        {
            var binding = scope.Plan.Bindings[i];
            var type = TypeOf(binding.Value, model, binding.Place);
            if (type is null)
                continue;

            if (!Conversion.CanBe(type, binding.Member.Type))
                Fault(binding.Place, $"a {type.Name} can't become the {binding.Member.Type.Name} that {binding.Member.Name} needs");
            // Targets runs parallel to the bindings: index i is what this binding fills.
            if (scope.Targets[i] is Scope inner)
            {
                _shown[inner] = type;
                // What arrives at run time may be more derived than the declared type, so a fit in
                // either direction passes: a declared Pet may turn out to be the Dog that is
                // wanted.
                if (ModelOf(inner.Object, inner) is { } wanted && !wanted.IsAssignableFrom(type) && !type.IsAssignableFrom(wanted))
                    Fault(binding.Place, $"a {type.Name} can't be shown by a {inner.Object.Name}, which shows a {wanted.Name}");
            }
            else if (binding.Member.Type == typeof(object))
                _shown[scope.Targets[i]] = ItemOf(type);
        }
        foreach (var handler in scope.Plan.Handlers)
            Examine(handler, scope, model, around);
    }

    /// <summary>Null if the class can't be told or something is wrong.</summary>
    private Type? TypeOf(BoundValue value, Type? model, FilePlace place)
    {
        switch (value)
        {
            case BoundPath path:
                var type = TypeOf(path, model, place);
                // The ! makes a bool of whatever class was found, but an unknown class stays
                // unknown.
                return type is not null && path.IsNot ? typeof(bool) : type;
            case BoundText text:
                // Followed only for the faults this may report, since the whole is a string
                // whatever its parts are.
                foreach (var part in text.Parts)
                    TypeOf(part, model, place);
                return typeof(string);
            case BoundList list:
                foreach (var part in list.Parts)
                    TypeOf(part, model, place);
                return typeof(IReadOnlyList<object>);
            default:
                return typeof(string);
        }
    }

    private Type? TypeOf(BoundPath path, Type? model, FilePlace place)
    {
        var type = Follow(path.Path, model, place);
        // With an unknown class or plain object the converter goes unchecked, as its method is
        // chosen by the type of the value.
        if (type is null || type == typeof(object) || path.ConverterName is not { } name)
            return type;

        var method = Converter.Find(name, path.Argument is not null, type);
        if (method is null)
            Fault(place, Converter.Named(name).Any()
                ? $"{name} takes no {type.Name}{(path.Argument is null ? " without an argument" : " with an argument")}"
                : $"no converter is named {name}" + Guess.For(name, Converter.Names));
        return method?.ReturnType;
    }

    private Type? Follow(ValuePath path, Type? model, FilePlace place)
    {
        var type = model;
        foreach (var name in path.Names)
        {
            // Also reached after a fault: a missing property leaves the type null, so the names
            // behind it aren't reported as well.
            if (type is null || type == typeof(object))
                return null;

            var owner = type;
            type = Reader.Find(owner, name)?.Type;
            if (type is null)
                Fault(place, $"{owner.Name} has no property {name}" + Guess.For(name, owner.GetProperties().Select(p => p.Name)));
            else
                type = Nullable.GetUnderlyingType(type) ?? type;
        }
        // A path without names gives the model's class itself.
        return type;
    }

    private void Examine(HandlerPlan plan, Scope scope, Type? model, SceneObject[] around)
    {
        var handler = plan.Handler;
        var type = Follow(handler.Model, model, plan.Place);
        var onModel = type is null ? null : handler.FindOn(type);
        // Goes from the scope's object up through its parents, then does the same from each place
        // in around, so the nearest method wins.
        var onView = around.Prepend(scope.Object).SelectMany(ComponentsUpwards).Select(c => handler.FindOn(c.GetType()))
            .FirstOrDefault(m => m is not null);
        // At run time the model would win without a word, hence the demand to write the side.
        if (handler.Side is null && onModel is not null && onView is not null)
            Fault(plan.Place, $"the model and the view both have a method {handler.Method}: "
                + $"write {Handler.ModelSide}.{handler.Method} or {Handler.ViewSide}.{handler.Method}");

        var called = handler.Side switch
        {
            Handler.ModelSide => onModel,
            Handler.ViewSide => onView,
            _ => onModel ?? onView,
        };
        // While the model's class is unknown the method may still be there, so nothing is
        // reported.
        if (called is null && type is not null)
            Fault(plan.Place, $"neither {type.Name} nor the view has a method {handler.Method} with {handler.ArgumentCount} arguments"
                + Guess.For(handler.Method, type.GetMethods().Select(m => m.Name)));
        try
        {
            // The result is dropped: the call is made for the FormatException of an argument that
            // can't be read.
            if (called is not null)
                handler.ArgumentsFor(called);
        }
        catch (FormatException error)
        {
            Fault(plan.Place, $"{handler.Method}: {error.Message}");
        }
    }

    private static IEnumerable<Component> ComponentsUpwards(SceneObject? from)
    {
        for (var o = from; o is not null; o = o.Parent)
            foreach (var component in o.Components)
                yield return component;
    }

    // A single value is a list of one.
    private static Type ItemOf(Type type) =>
        type.IsArray ? type.GetElementType()!
        : type.GetInterfaces().Prepend(type).FirstOrDefault(i => i.IsGenericType
        && i.GetGenericTypeDefinition() == typeof(IEnumerable<>))?.GenericTypeArguments[0]
        ?? type;

    /// <summary>
    /// Collects the message instead of throwing, so one run can report several faults.
    /// </summary>
    private void Fault(FilePlace place, string text) => faults.Add(place.Error(text).Message);
}
