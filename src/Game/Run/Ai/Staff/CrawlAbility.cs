using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Ai;

/// <summary>Crawls on and on along floors, walls and ceilings, and round their corners.</summary>
public sealed class CrawlAbility : CharacterAbility
{
    // How far from the ground its feelers begin, and how far they reach into it.
    private const float Feeler = 0.15f;

    private static readonly LayerMask Ground = LayerMask.Of("Platforms, MovingPlatforms");

    private float _footHeight;
    private float _halfWidth;
    private Vector2 _foot;
    private Vector2 _up = Vector2.UnitY;
    private Vector2 _fromFoot;
    private Vector2 _fromUp;
    private float _turned = 1f;
    private float _turnSeconds;
    private bool _isOnGround;

    [Authored("Units a second.")] public float Speed { get; set; } = 1.2f;

    [Authored("Stands still.")] public bool Rests { get; set; }

    /// <summary>The product of everything that makes the fighter faster or slower now. Only the fighter sets it.</summary>
    public float SpeedMultiplier { get; set; } = 1f;

    private bool Crawls => IsFree && !Rests && Character.Brain is not { IsStunned: true };

    // A mirrored body crawls the other way round.
    private Vector2 Ahead => new Vector2(_up.Y, -_up.X) * (Character.IsFacingRight ? 1f : -1f);

    protected override void Initialization()
    {
        var body = Controller.Bounds;
        (_footHeight, _halfWidth) = (Position.Y - body.Bottom, body.Width / 2f);
        Controller.GravityActive(false);
        Controller.CollisionsOff();
        Movement.Change(MovementState.FollowingPath);
        FindGround();
        if (_isOnGround)
            Place();
    }

    protected internal override void ProcessAbility()
    {
        if (!Crawls)
            return;

        if (!_isOnGround)
            FindGround();
        else if (_turned < 1f)
            _turned = MathF.Min(_turned + SpeedMultiplier * Time.Delta / _turnSeconds, 1f);
        else
            Crawl(Speed * SpeedMultiplier * Time.Delta);
        Place();
    }

    protected internal override void UpdateAnimator()
    {
        Animator!.SetBool("Grounded", true);
        Animator.SetBool("Airborne", false);
        Animator.SetFloat("Speed", Crawls ? Speed : 0f);
    }

    private void FindGround()
    {
        _isOnGround = Physics.Ray(Position, -_up, 30f, Ground, out var hit, solids: true);
        if (_isOnGround)
            (_foot, _up) = (hit.Point, hit.Normal);
    }

    private void Crawl(float way)
    {
        var ahead = Ahead;
        // A wall before its head.
        if (Physics.Ray(_foot + _up * Feeler, ahead, _halfWidth + way, Ground, out var wall, solids: true) && wall.Distance > 0f)
        {
            TurnTo(wall.Point + (_halfWidth - Feeler) * _up, wall.Normal);
            return;
        }

        var next = _foot + ahead * way;
        if (Physics.Ray(next + _up * Feeler, -_up, Feeler * 2f, Ground, out var ground, solids: true) && ground.Distance > 0f)
            (_foot, _up) = (ground.Point, ground.Normal);
        else if (Physics.Ray(next + (ahead - _up) * Feeler, -ahead, Feeler * 2f + way, Ground, out var side, solids: true)
            && side.Distance > 0f)
            TurnTo(side.Point + _up * Feeler, side.Normal);
        else
            _isOnGround = false;
    }

    private void TurnTo(Vector2 foot, Vector2 up)
    {
        _turnSeconds = MathF.Max(Vector2.Distance(foot, _foot), _halfWidth) / MathF.Max(Speed, 0.1f);
        _fromFoot = _foot;
        _fromUp = _up;
        _foot = foot;
        _up = up;
        _turned = 0f;
    }

    private void Place()
    {
        var (foot, up) = _turned < 1f
            ? (Vector2.Lerp(_fromFoot, _foot, _turned), UtilsMath.Unit(Vector2.Lerp(_fromUp, _up, _turned)))
            : (_foot, _up);
        Position = foot + up * _footHeight;
        Rotation = MathF.Atan2(-up.X, up.Y) * (180f / MathF.PI);
    }
}

/// <summary>
/// Lets it crawl while its state lasts, and hurry while the hero has nobody to shoot at. In other states it holds on where it is.
/// </summary>
public sealed class AIActionCrawl : AIAction
{
    private CrawlAbility? _crawl;

    [Authored("How many times faster than usual.")] public float Haste { get; init; } = 1f;

    [Authored("And how many times more when the hero sees nobody.")] public float HasteWhenTooQuiet { get; init; } = 5f;

    protected override void Initialization()
    {
        _crawl = Character.FindAbility<CrawlAbility>();
        Rest(true);
    }

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        Rest(false);
    }

    protected internal override void PerformAction() =>
        SetPace(PaceReason.Quiet, DrovaneLevelManager.Instance is { IsTooQuiet: true } ? HasteWhenTooQuiet : 1f);

    protected internal override void OnExitState()
    {
        base.OnExitState();
        Rest(true);
    }

    private void Rest(bool rests)
    {
        _crawl?.Rests = rests;
        SetPace(PaceReason.Mood, rests ? 1f : Haste);
        SetPace(PaceReason.Quiet, 1f);
    }
}
