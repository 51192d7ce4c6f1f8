namespace Drovane.Views;

/// <summary>Calls a method each time an id is released, such as when a reward has landed.</summary>
public sealed class CallOnRelease : Component, IHear<Released>
{
    [Authored("The id. Left out: any.")] public string? Id { get; set; }
    [Authored("How long it waits first.")] public float DelaySeconds { get; init; }
    [Authored("What it calls.", Required = true)] public Action? Call { get; set; }

    void IHear<Released>.Hear(in Released released)
    {
        if (released.Id is null || Id is null || released.Id == Id)
            After(DelaySeconds, () => Call?.Invoke());
    }
}
