namespace Drovane.Kit;

/// <summary>One state at a time, and the one before.</summary>
public sealed class StateMachine<T> where T : struct, Enum
{
    /// <summary>The state before, then the new one. Raised once the change is done.</summary>
    public event Action<T, T>? Changed;

    public T Current { get; private set; }

    public T Previous { get; private set; }

    public void Change(T state)
    {
        if (EqualityComparer<T>.Default.Equals(state, Current))
            return;

        (Previous, Current) = (Current, state);
        Changed?.Invoke(Previous, state);
    }
}
