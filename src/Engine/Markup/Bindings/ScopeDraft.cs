namespace Drovane.Engine;

/// <summary>Gathers the bindings below one object while its file is read.</summary>
internal sealed class ScopeDraft(SceneObject root)
{
    private readonly ScopePlan _plan = new();
    private readonly List<object> _filled = [];
    private readonly List<object> _handed = [];

    public SceneObject Root => root;

    /// <summary>Stays off the object when nothing needs it.</summary>
    public Scope Scope { get; } = new();

    /// <summary>Lists and views need a scope even without bindings.</summary>
    public bool IsNeeded { get; set; }

    public void Add(object target, BindingPlan binding)
    {
        _plan.Bindings.Add(binding);
        _filled.Add(target);
    }

    public void Add(object target, HandlerPlan handler)
    {
        _plan.Handlers.Add(handler);
        _handed.Add(target);
    }

    public void SetRefresh(MarkupAttribute attribute) =>
        _plan.Refresh = TextForms.TryNumber(attribute.Text, out var seconds) && seconds > 0f
            ? seconds
            : throw attribute.Place.Error($"{attribute.Name} needs a number of seconds, not '{attribute.Text}'");

    public void SetModelClass(MarkupAttribute attribute) => _plan.ModelClass = Classes.FindAny(attribute.Text)
        ?? throw attribute.Place.Error($"no class is named {attribute.Text}" + Guess.For(attribute.Text, Classes.All.Select(t => t.Name)));

    public void Finish()
    {
        if (!IsNeeded && _filled.Count + _handed.Count == 0)
            return;

        (Scope.Plan, Scope.Targets) = (_plan, [.. _filled, .. _handed]);
        root.Attach(Scope);
    }
}
