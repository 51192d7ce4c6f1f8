namespace Drovane.Engine;

/// <summary>One attribute with braces: the member it fills and the value it reads.</summary>
internal sealed record BindingPlan(Member Member, BoundValue Value, FilePlace Place)
{
    /// <summary>Decides what is seen or held back, so it comes before the rest and reaches hidden elements too.</summary>
    public bool ComesFirst { get; } = Member.Name is "Visible" or "Active" or "Hold" || Member.Owner == typeof(Scope);
}

/// <summary>One attribute that names a method, such as Click="OnBuy".</summary>
internal sealed record HandlerPlan(Member Member, Handler Handler, FilePlace Place);

/// <summary>What markup says about the bindings of a scope. All copies share it.</summary>
internal sealed class ScopePlan
{
    public List<BindingPlan> Bindings { get; } = [];

    public List<HandlerPlan> Handlers { get; } = [];

    public Type? ModelClass { get; set; }

    /// <summary>Seconds after which everything is read again; 0 for never.</summary>
    public float Refresh { get; set; }
}
