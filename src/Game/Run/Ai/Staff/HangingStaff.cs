namespace Drovane.Run.Ai;

// Icicles: they drop on whoever walks below, and grow back.

/// <summary>Lets go of the ceiling. Done when it has landed.</summary>
public sealed class AIActionDrop : AIAction, IEnding
{
    [Authored("Heard as it breaks.")] public string LandSound { get; init; } = "";

    [Authored("Seconds for which no plank holds it.")] public float ThroughPlanksSeconds { get; init; }

    public bool IsDone => Controller.State.IsGrounded;

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Controller.GravityActive(true);
        Controller.OneWayOff(ThroughPlanksSeconds);
    }

    protected internal override void PerformAction() { }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Audio.PlayAt(LandSound, Position);
        Controller.GravityActive(false);
        Controller.SetForce(default);
    }
}

/// <summary>Is gone for a while, and grows again where it began.</summary>
public sealed class AIActionGrowBack : AIAction, IEnding
{
    private const float CeilingHeight = 20f;

    private Vector2 _home;
    private Vector2 _size;
    private Absence _absence = null!;

    [Authored("How far below the ceiling it hangs.")] public float ThreadLength { get; init; }

    [Authored("How long it is gone.")] public float Seconds { get; init; } = 4f;

    [Authored("How long it grows.")] public float GrowSeconds { get; init; } = 0.8f;

    public bool IsDone => Brain.TimeInThisState >= Seconds + GrowSeconds;

    protected override void Initialization()
    {
        // Whoever put it into the room need not know how high the ceiling is.
        if (Physics.Ray(Character.Position, Vector2.UnitY, CeilingHeight, Controller.PlatformMask, out var ceiling, solids: true))
            Character.Position += new Vector2(0f, ceiling.Point.Y - ThreadLength - Controller.Bounds.Top);
        _home = Character.Position;
        _absence = new Absence(Character);
        _size = Character.CharacterModel?.LocalScale ?? Vector2.One;
        Controller.GravityActive(false);
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _absence.Leave();
    }

    protected internal override void PerformAction()
    {
        var grown = (Brain.TimeInThisState - Seconds) / GrowSeconds;
        if (grown < 0f)
            return;

        if (_absence.IsAway)
        {
            Character.Position = _home;
            _absence.Return();
        }
        if (Character.CharacterModel is { } model)
            model.LocalScale = _size * MathF.Min(grown, 1f);
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        _absence.Return();
        if (Character.CharacterModel is { } model)
            model.LocalScale = _size;
    }
}
