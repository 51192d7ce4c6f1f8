/*
 * Turns the text of a button's handler into an Action that calls a method by reflection. Parse
 * splits the text into side, name and arguments. For leaves the rest to the moment of the call:
 * Find then looks on the model the scope shows by now, and after it on the view's components.
 * BindingCheck uses FindOn and ArgumentsFor to test a handler beforehand.
 */
using System.Reflection;

namespace Drovane.Engine;

/// <summary>A method that a button calls: of the nearest model, else of a component on the view.</summary>
internal sealed class Handler(ValuePath model, string? side, string method, string[] arguments)
{
    public const string ModelSide = "Model";
    public const string ViewSide = "View";

    public ValuePath Model => model;

    public string? Side => side;

    public string Method => method;

    public int ArgumentCount => arguments.Length;

    /// <summary>Reads "OnBuy", "OnTier(3)" or "View.Close".</summary>
    public static Handler Parse(string text, ValuePath model)
    {
        var open = text.IndexOf('(');
        var name = open < 0 ? text : text[..open];
        if (name.Trim().Length == 0 || (open >= 0 && !text.EndsWith(')')))
            throw new FormatException($"'{text}' names no method");

        // "View.OnTier(3)" has the inner text "3" and splits into side View, method OnTier and one
        // argument; "OnBuy()" has no arguments, as empty entries are dropped.
        var inner = open < 0 ? "" : text[(open + 1)..^1];
        var point = name.IndexOf('.');
        return new(model, point < 0 ? null : name[..point].Trim(), name[(point + 1)..].Trim(),
            inner.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));
    }

    public Action For(Scope scope) => () => Call(scope);

    /// <summary>The method of a class; null if it has none of that name and number of arguments.</summary>
    public MethodInfo? FindOn(Type type) => Array.Find(type.GetMethods(BindingFlags.Instance | BindingFlags.Public),
        m => m.Name == method && m.GetParameters().Length == arguments.Length);

    /// <summary>The written arguments as the method wants them.</summary>
    public object?[] ArgumentsFor(MethodInfo call) =>
        [.. call.GetParameters().Select((p, i) => TextForms.Parse(p.ParameterType, arguments[i]))];

    private void Call(Scope scope)
    {
        var (owner, call) = Find(scope);
        // The method's own exception comes through unwrapped; a returned task is handed to
        // WrapErrors, since nobody awaits it here.
        if (call.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, ArgumentsFor(call), null) is Task task)
            task.WrapErrors();
    }

    private (object Owner, MethodInfo Method) Find(Scope scope)
    {
        // A null model is no error yet: the search goes on to the view unless the side is Model.
        if (side != ViewSide && model.Read(scope.Model).Reference is { } shown && FindOn(shown.GetType()) is { } own)
            return (shown, own);

        // Own components come first, then those of each parent, so the nearest fitting one is
        // called.
        if (side != ModelSide)
            for (var o = scope.Object; o is not null; o = o.Parent)
                foreach (var component in o.Components)
                    if (FindOn(component.GetType()) is { } found)
                        return (component, found);

        throw new MissingMethodException(
            $"{scope.Object.Path}: neither the model nor the view has a method {method} with {arguments.Length} arguments");
    }
}
