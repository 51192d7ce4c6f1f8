namespace Drovane.Run.Ai;

/// <summary>A thin red line follows the target and then holds still: the shot of the next state flies along it.</summary>
public sealed class AIActionTakeAim : AIAimingAction, IEnding, IContentChecked
{
    private static readonly LayerMask Walls = LayerMask.Of("Platforms, MovingPlatforms");

    private Vector2 _direction;

    [Authored("How long it is seen.")] public float Seconds { get; init; } = 1f;

    [Authored("How long it holds still at the end.")] public float HoldSeconds { get; init; } = 0.25f;

    [Authored("The line, in the room's own units: a child of nobody who turns.", Required = true)] public Line? Line { get; init; }

    [Authored("How far it reaches.")] public float Reach { get; init; } = 30f;

    [Authored("Heard as it appears.")] public string Sound { get; init; } = "Telegraph";

    public bool IsDone => Brain.TimeInThisState >= Seconds;

    public IEnumerable<string> FindFaults() => WarnMark.FindFaults(Seconds);

    protected override void Initialization()
    {
        base.Initialization();
        Line?.Visible = false;
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Audio.PlayAt(Sound, Position);
        Follow();
        Show(true);
    }

    protected internal override void PerformAction()
    {
        if (Brain.TimeInThisState < Seconds - HoldSeconds)
            Follow();
        Aim?.SetCurrentAim(_direction);
        Draw();
    }

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Show(false);
    }

    private void Follow()
    {
        if (Target is not { } target || IsHiddenHero(target))
            return;

        Face(target);
        _direction = UtilsMath.Unit(MiddleOf(target) - Muzzle);
    }

    private Vector2 Muzzle => Weapon?.Position ?? Position;

    private void Draw()
    {
        if (Line is null || _direction == Vector2.Zero)
            return;

        var length = Physics.Ray(Muzzle, _direction, Reach, Walls, out var wall, solids: true) ? wall.Distance : Reach;
        (Line.From, Line.To) = (Line.Object.ToLocal(Muzzle), Line.Object.ToLocal(Muzzle + _direction * length));
    }

    private void Show(bool isVisible)
    {
        if (Line is null || Line.Visible == isVisible)
            return;

        Line.Visible = isVisible;
        // Nobody who stands in the same place hides who aims.
        Character.Object.Depth += isVisible ? -1f : 1f;
    }
}
