using Drovane.Run.Abilities;

namespace Drovane.Run.Ai;

/// <summary>Something that is there only while its state lasts: a wind, a shield, a light.</summary>
public sealed class AIActionSwitch : AIAction
{
    [Authored("The thing.", Required = true)] public SceneObject? Thing { get; init; }

    [Authored("Gone while the state lasts instead.")] public bool IsOff { get; init; }

    [Authored("Gone while its fighter is stunned or frozen.")] public bool StopsWhileHeld { get; init; }

    protected override void Initialization() => Set(IsOff);

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Set(!IsOff);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Set(IsOff);
    }

    protected internal override void PerformAction() { }

    protected override void OnUpdate(float seconds)
    {
        if (InProgress && !IsOff && StopsWhileHeld)
            Set(!Brain.IsHeld);
    }

    private void Set(bool isOn)
    {
        if (Thing is not null)
            Thing.Active = isOn;
    }
}

/// <summary>Stands behind something of the room, such as bars, while its state lasts.</summary>
public sealed class AIActionStandBehind : AIAction
{
    private DrovaneCharacterRenderOrder? _drawings;

    [Authored("The group it is drawn with meanwhile.")] public string Sort { get; init; } = "Near";

    [Authored("Its place in there: less than what stands before it.")] public int Order { get; init; }

    protected override void Initialization() => _drawings = Character.Get<DrovaneCharacterRenderOrder>();

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _drawings?.SetLayerNameWithOrder(Sort, Order);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        _drawings?.SetDefault();
    }

    protected internal override void PerformAction() { }
}
