namespace Drovane.Engine;

/// <summary>Brings the values of one model to the widgets that show it. Markup puts one on every view and on every pattern of a list.</summary>
public sealed class Scope : Component
{
    /// <summary>The class of the models it is made for, where markup tells it.</summary>
    public Type? ModelClass { get; }

    /// <summary>What is shown. Setting it reads all bindings.</summary>
    public object? Model { get; set; }

    /// <summary>Shows a model, by way of the view on this object if there is one. Lists call it for their cells.</summary>
    public void Show(object? model) { }

    /// <summary>Reads all bindings again.</summary>
    public void Refresh() { }

    /// <summary>Reads the bindings of everything that is open, as after each change of the player's data.</summary>
    public static void RefreshAll() { }
}
