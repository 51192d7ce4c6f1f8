namespace Drovane.Engine;

/// <summary>Which clips a figure plays when. One file serves all figures with the same part names.</summary>
public sealed class AnimatorStates : Definition
{
    [Authored("Added up by weight.")] public List<StateLayer> Layers { get; init; } = [];
}

/// <summary>States of which one plays at a time: the first whose condition holds.</summary>
public sealed class StateLayer : Definition
{
    [Authored("How much it adds, until play changes it.")] public float Weight { get; init; } = 1f;
    [Authored("In order of importance.")] public List<State> States { get; init; } = [];
}

public sealed class State : Definition
{
    [Authored("What plays; without one the figure rests.")] public Clip? Clip { get; init; }
    [Authored("Plays while all of these hold: \"Grounded, !Dead, Speed > 0.1\".")] public Conditions? When { get; init; }
    [Authored("A trigger that enters the state; it stays until its clip ends.")] public string On { get; init; } = "";
    [Authored("A parameter from 0 to 1 that poses the clip instead of time.")] public string TimeBy { get; init; } = "";
    [Authored("Seconds in which the figure moves over from the state before.")] public float Blend { get; init; } = 0.08f;
}
