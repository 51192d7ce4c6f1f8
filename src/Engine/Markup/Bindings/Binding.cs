/*
 * Carries one bound value from a model to one member of a widget. Refresh reads the value and
 * hands it over at once, unless it is a Task: then Await shows the result when the task is done.
 * The field _awaited names the task whose result still counts, so a late one can't overwrite a
 * newer value. TaskResult gets the result out by the task's run-time type.
 */
namespace Drovane.Engine;

/// <summary>A binding at work on one widget.</summary>
internal sealed class Binding(BindingPlan plan, object target)
{
    private readonly BoundValue _value = plan.Value.Fresh();
    private Kept _kept;
    private object? _model;
    private Task? _awaited;
    private bool _hasFailed;

    public bool ComesFirst => plan.ComesFirst;

    /// <summary>The object whose visibility counts.</summary>
    public SceneObject? Object { get; } = target as SceneObject ?? (target as Component)?.Object;

    public void Refresh(object? model)
    {
        try
        {
            var value = _value.Read(model);
            if (value.Reference is Task task)
                Await(task, model);
            else
            {
                // Forgets a pending task, whose result would otherwise replace this plain value
                // when it arrives.
                _awaited = null;
                plan.Member.Take(target, value, ref _kept);
            }
            // Set after Await, which compares it with the new model, and only when nothing threw.
            _model = model;
            _hasFailed = false;
        }
        catch (Exception error)
        {
            // It would fail at every refresh: once is enough to say so.
            if (!_hasFailed)
                Log.Error($"{plan.Place}: {plan.Member.Name}", error);
            _hasFailed = true;
        }
    }

    private void Await(Task task, object? model)
    {
        if (task == _awaited)
            return;

        _awaited = task;
        if (task.IsCompletedSuccessfully)
        {
            plan.Member.Take(target, TaskResult.Of(task), ref _kept);
            return;
        }

        // What another model left behind must not be taken for this one's.
        if (model != _model)
            plan.Member.Take(target, plan.Member.Type == typeof(string) ? Value.Of("...") : default, ref _kept);
        ShowLater(task).WrapErrors();
    }

    private async Task ShowLater(Task task)
    {
        await task;
        // Another task or a plain value may have been read during the wait.
        if (task == _awaited)
            plan.Member.Take(target, TaskResult.Of(task), ref _kept);
    }
}

/// <summary>Reads the result of a completed task whose type is known only at run time.</summary>
internal abstract class TaskResult
{
    private static readonly Dictionary<Type, TaskResult> Known = [];

    public static Value Of(Task task)
    {
        // The run-time class of a task may derive from the generic Task, so the search climbs the
        // base types; null means there is no result to read.
        var type = task.GetType();
        while (type is not null && !(type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Task<>)))
            type = type.BaseType;
        if (type is null)
            return default;

        if (!Known.TryGetValue(type, out var reader))
            Known.Add(type, reader = (TaskResult)Activator.CreateInstance(typeof(ResultOf<>).MakeGenericType(type.GenericTypeArguments))!);
        return reader.Read(task);
    }

    protected abstract Value Read(Task task);

    private sealed class ResultOf<T> : TaskResult
    {
        /// <summary>
        /// Of is called only for completed tasks, so GetResult doesn't block.
        /// </summary>
        protected override Value Read(Task task) => Value.Of(((Task<T>)task).GetAwaiter().GetResult());
    }
}
