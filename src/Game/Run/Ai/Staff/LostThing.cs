using Drovane.Kit;

namespace Drovane.Run.Ai;

/// <summary>
/// Something its owner lost in the fight, such as a crown. It slides from wall to wall and slips from the hero's hands a few times before
/// it is given back.
/// </summary>
public sealed class LostThing : Component
{
    private const float ArriveDistance = 0.5f;
    private const float SlipSeconds = 1f;

    private Controller _controller = null!;
    private AIBrain? _owner;
    private FigurePart? _part;
    private float _direction = 1f;
    private int _touchesLeft;
    private double _slipsUntil;
    private bool _isGivenBack;

    [Authored("Units a second.")] public float Speed { get; init; } = 7f;

    [Authored("The same on its way back.")] public float ReturnSpeed { get; init; } = 14f;

    [Authored("How fast it hops up when it slips.")] public float HopSpeed { get; init; } = 14f;

    [Authored("Heard with each touch.")] public string TouchSound { get; init; } = "HitArmor";

    [Authored("Touches it takes.")] public int Touches { get; init; } = 3;

    [Authored("What its owner does when it has it again.", Required = true)] public string StateAfterReturn { get; init; } = "";

    /// <summary>Falls from there, and its owner has nothing else in mind.</summary>
    /// <param name="part">Where its owner wore it.</param>
    public void FallFrom(AIBrain owner, Vector2 place, FigurePart? part)
    {
        _owner = owner;
        _part = part;
        Position = place;
        _isGivenBack = false;
        (_touchesLeft, _slipsUntil) = (Touches, 0d);
        Wear(false);
        owner.Target = Object;
        Object.Active = true;
    }

    protected override void OnCreated() => _controller = Require<Controller>();

    protected override void OnTouchBegin(Collider other)
    {
        if (_isGivenBack || Time.Now < _slipsUntil || !DrovaneLayerManager.PlayerHitboxLayerMask.Has(other.Object.Layer))
            return;

        Audio.PlayAt(TouchSound, Position);
        if (--_touchesLeft > 0)
        {
            _slipsUntil = Time.Now + SlipSeconds;
            _direction = -_direction;
            _controller.SetForceVertical(HopSpeed);
            return;
        }

        _isGivenBack = true;
        _controller.CollisionsOff();
        _controller.GravityActive(false);
    }

    protected override void OnUpdate(float seconds)
    {
        if (!_owner.Exists())
            Object.Active = false;
        else if (_isGivenBack)
            FlyBack(_owner);
        else
            Slide();
    }

    private void Slide()
    {
        if (_controller.State.IsColliding(_direction < 0f ? Side.Left : Side.Right))
            _direction = -_direction;
        _controller.SetForceHorizontal(_direction * Speed);
    }

    private void FlyBack(AIBrain owner)
    {
        var way = owner.Position - Position;
        _controller.SetForce(UtilsMath.Unit(way) * ReturnSpeed);
        if (way.Length() > ArriveDistance)
            return;

        _controller.CollisionsOn();
        _controller.GravityActive(true);
        Object.Active = false;
        Wear(true);
        owner.Target = DrovaneLevelManager.Player?.Object;
        owner.TransitionToState(StateAfterReturn);
    }

    private void Wear(bool isWorn)
    {
        if (_part is not null)
            _part.Visible = isWorn;
    }
}

/// <summary>Loses something when its state begins.</summary>
public sealed class AIActionLose : AIAction
{
    private LostThing? _thing;

    [Authored("What it loses.", Required = true)] public LostThing? Thing { get; init; }

    [Authored("The part of its drawing that goes with it.")] public string Part { get; init; } = "";

    [Authored("From its place to where it falls from.")] public Vector2 Offset { get; init; }

    protected override void Initialization() => _thing = Thing?.CopyInactive<LostThing>(Character.Object.Parent);

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _thing?.FallFrom(Brain, Position + Offset, Character.CharacterModel?.Get<Figure>()?.Part(Part));
    }

    protected internal override void PerformAction() { }
}
