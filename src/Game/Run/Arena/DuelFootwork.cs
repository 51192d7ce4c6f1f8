using Drovane.Kit;
using Drovane.Run.Ai;
using Drovane.Run.Combat;

namespace Drovane.Run.Arena;

/// <summary>The legs of somebody who moves like a hero: they find the way over the ledges, and step aside from the shots it sees.</summary>
public sealed class DuelFootwork : Component
{
    private const float Arrived = 0.3f;

    private Character _character = null!;
    private HorizontalMovement? _walk;
    private JumpAbility? _jump;
    private DangerWatch _dangers = null!;
    private Foresight _foresight = null!;
    private Ledge? _next;

    [Authored("Seconds between two looks at what comes.")] public float GlanceSeconds { get; init; } = 0.3f;
    [Authored("The chance that it notices a shot in one look.")] public float Attention { get; init; } = 0.6f;
    [Authored("By how many units it may misjudge one.")] public float Blur { get; init; } = 0.3f;

    internal RoomMap Map { get; private set; } = null!;

    /// <summary>The moves of one frame towards the ground below a place.</summary>
    public void GoTo(Vector2 place)
    {
        var body = _character.Controller;
        var (feet, isGrounded) = (body.Bottom, body.State.IsGrounded);
        if (_character is DrovaneCharacter { IsPvpMatchOver: true } || Map.Below(feet) is not { } on)
        {
            Stand();
            return;
        }

        // In the air, the jump goes on to where it was meant to.
        if (isGrounded)
            _next = Map.Below(place) is { } goal ? Map.Step(on, goal) : null;
        var wanted = _next is not null ? Route.Take(feet, isGrounded, on, _next)
            : new(MathF.Abs(place.X - feet.X) < Arrived ? 0f : Route.Towards(feet.X, place.X), Jump: !isGrounded, Down: false);
        _dangers.Look(feet);
        Make(_foresight.Correct(wanted, feet, body.Speed.Y, isGrounded), isGrounded);
    }

    public void Stand() => _walk?.SetHorizontalMove(0f);

    protected override void OnStart()
    {
        _character = GetAbove<Character>() ?? throw new InvalidOperationException($"{Object.Path} belongs to no Character");
        _walk = _character.FindAbility<HorizontalMovement>();
        _jump = _character.FindAbility<JumpAbility>();
        Map = new RoomMap();
        _dangers = new DangerWatch(DrovaneLayerManager.ProjectilesLayerMask, GlanceSeconds, Attention, Blur);
        _foresight = new Foresight(Map, _dangers);
    }

    private void Make(Move move, bool isGrounded)
    {
        _walk?.SetHorizontalMove(move.X);
        if (move.Down)
            _jump?.DropThrough();
        else if (!move.Jump)
            _jump?.JumpStop();
        else if (isGrounded && _jump is { CanJump: true })
            _jump.JumpStart();
    }
}
