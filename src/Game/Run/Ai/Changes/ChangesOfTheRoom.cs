namespace Drovane.Run.Ai;

public enum VariableOperation
{
    Set = 0,
    Add = 1,
}

/// <summary>Writes a counter that all brains of the room share, when its state begins and when it ends.</summary>
public sealed class AIActionSetVariable : AIAction
{
    [Authored("The counter at the beginning; empty for none.")] public string OnEnterStateVariable { get; init; } = "";

    [Authored("What is done with it.")] public VariableOperation OnEnterStateOperation { get; init; }

    [Authored("With what number.")] public int OnEnterStateValue { get; init; }

    [Authored("The counter at the end; empty for none.")] public string OnExitStateVariable { get; init; } = "";

    [Authored("What is done with it.")] public VariableOperation OnExitStateOperation { get; init; }

    [Authored("With what number.")] public int OnExitStateValue { get; init; }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Write(OnEnterStateVariable, OnEnterStateOperation, OnEnterStateValue);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Write(OnExitStateVariable, OnExitStateOperation, OnExitStateValue);
    }

    protected internal override void PerformAction() { }

    // Whoever falls has left its state, too: the others count on it.
    protected override void OnDisabled()
    {
        if (InProgress)
            OnExitState();
    }

    private static void Write(string variable, VariableOperation operation, int value)
    {
        if (variable.Length == 0 || DrovaneLevelManager.Instance is not { } room)
            return;

        if (operation == VariableOperation.Set)
            room.Blackboard.SetCounter(variable, value);
        else
            room.Blackboard.IncreaseCounter(variable, value);
    }
}

/// <summary>Lets a group of platforms go.</summary>
public sealed class AIActionActivateLevelPlatforms : AIAction
{
    [Authored("The group.", Required = true)] public string PlatformGroupId { get; init; } = "";

    protected internal override void PerformAction() => DrovanePlatformManager.Instance?.AuthorizeMovement(PlatformGroupId);
}
