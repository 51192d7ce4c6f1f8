namespace Drovane.Views;

/// <summary>What a view shows: properties to read and methods for its buttons. It knows no widgets.</summary>
public abstract class ViewModelBase : IScopeModel
{
    /// <summary>The view that shows it.</summary>
    public IViewBase? View { get; set; }

    /// <summary>The state in which the view is to be seen. Null leaves it as it is.</summary>
    public virtual string? State => null;

    /// <summary>Runs before each refresh.</summary>
    public virtual void Update() { }

    /// <summary>The view has closed.</summary>
    public virtual void OnClose() { }
}

/// <summary>The model of views that need none.</summary>
public sealed class EmptyViewModel : ViewModelBase;
