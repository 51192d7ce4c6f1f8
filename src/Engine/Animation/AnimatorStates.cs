namespace Drovane.Engine;

/// <summary>Which clips a figure plays when. One file serves all figures with the same part names.</summary>
public sealed class AnimatorStates : Definition
{
    [Authored("Added up by weight.")] public List<StateLayer> Layers { get; init; } = [];

    private Dictionary<string, int>? _slots;

    /// <summary>Every parameter that a state asks for, and where animators keep its value.</summary>
    internal IReadOnlyDictionary<string, int> Slots => _slots ??= Number();

    /// <summary>Those that count only for one step.</summary>
    internal int[] TriggerSlots { get; private set; } = [];

    private Dictionary<string, int> Number()
    {
        var slots = new Dictionary<string, int>(StringComparer.Ordinal);
        foreach (var state in Layers.SelectMany(static l => l.States))
        {
            state.ConditionSlots = [.. state.When?.Parameters.Select(Slot) ?? []];
            state.TriggerSlot = state.On.Length > 0 ? Slot(state.On) : -1;
            state.TimeSlot = state.TimeBy.Length > 0 ? Slot(state.TimeBy) : -1;
        }
        TriggerSlots = [.. Layers.SelectMany(static l => l.States).Select(static s => s.TriggerSlot).Where(static s => s >= 0).Distinct()];
        return slots;

        int Slot(string name)
        {
            if (!slots.TryGetValue(name, out var slot))
                slots[name] = slot = slots.Count;
            return slot;
        }
    }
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
    [Authored("A trigger that enters the state; it stays until its clip ends, and then while the conditions hold, if there are any.")]
    public string On { get; init; } = "";
    [Authored("A parameter from 0 to 1 that poses the clip instead of time.")] public string TimeBy { get; init; } = "";
    [Authored("Seconds in which the figure moves over from the state before.")] public float Blend { get; init; } = 0.08f;

    internal int[] ConditionSlots { get; set; } = [];
    internal int TriggerSlot { get; set; } = -1;
    internal int TimeSlot { get; set; } = -1;
}
