namespace Drovane.Run.Hazards;

/// <summary>Something of the room that is there only while the staff wants it: while a counter of theirs has a certain number.</summary>
public sealed class SwitchedByStaff : Component
{
    [Authored("The counter.", Required = true)] public string Counter { get; init; } = "";

    [Authored("Its number.")] public int Value { get; init; } = 1;

    [Authored("What is there, below this object.", Required = true)] public SceneObject? Thing { get; init; }

    [Authored("It is still there when all are beaten.")] public bool Stays { get; init; }

    protected override void OnUpdate(float seconds) =>
        Thing!.Active = DrovaneLevelManager.Instance is { } room && (Stays || room.Enemies.Count > 0)
            && room.Blackboard.GetCounter(Counter) == Value;
}
