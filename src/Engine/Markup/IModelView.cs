namespace Drovane.Engine;

/// <summary>
/// A component that shows a model: a view. The <see cref="Scope"/> on its object fills the widgets and tells it what happens.
/// </summary>
public interface IModelView
{
    /// <summary>For a view inside another one: once, before its first model.</summary>
    void Init() { }

    /// <summary>Gives the view another model. It passes the model on to its scope.</summary>
    void SetContext(object? model);

    /// <summary>All bindings have been read.</summary>
    void BindersUpdated();

    /// <summary>The model names the state it wants to be seen in.</summary>
    void ShowState(string state);
}

/// <summary>Names the class of the model, so that the content check can follow the bindings.</summary>
public interface IModelView<TModel> : IModelView where TModel : class;

/// <summary>What a model may offer to the scope that shows it.</summary>
public interface IScopeModel
{
    /// <summary>Null leaves the view in the state it is in.</summary>
    string? State { get; }

    /// <summary>Runs before the bindings are read.</summary>
    void Update();
}

/// <summary>
/// A public static method that turns a bound value into what a member needs: <c>{Price | CurrencyText}</c>. An argument comes before the
/// value.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ConverterAttribute : Attribute;
