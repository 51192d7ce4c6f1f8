using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Combat;

namespace Drovane.Autoplay;

/// <summary>Plays like a sensible person: keeps its distance, looks for places with a view, hops over what comes, and leaves by the door.</summary>
public sealed class Bot : IInputSource
{
    private const float SecondsInOnePlace = 3f;
    private const float SafeDistance = 3.5f;
    private const float TooClose = 1.6f;
    private const float BestDistance = 6.5f;
    private const float EyeHeight = 0.7f;
    // Even from the far end of a room one can hit somebody, from behind a wall nobody.
    private const float WorstView = 2.5f;

    private const double Patience = 4d;
    private const double Boldness = 6d;

    private static readonly LayerMask Walls = LayerMask.Of("Platforms, MovingPlatforms");

    private readonly ScriptedInput _keys = new();
    private readonly DangerWatch _dangers = new();
    private LevelManager? _room;
    private RoomMap? _map;
    private Spot? _goal;
    private Ledge? _next;
    private double _chooseAt;
    private double _pressAt;
    private double _lastSawSomebody;
    private double _boldUntil;
    private double _safeAt;
    private bool _heldJump;
    private bool _mayJump;

    /// <summary>Takes no steps in a fight: what a room does to those who don't move.</summary>
    public bool StandsStill { get; init; }

    /// <summary>How long it takes to see that something comes near. People need a quarter of a second.</summary>
    public float ReactionSeconds { get; init; }

    public void Read(InputState state)
    {
        _keys.ReleaseAll();
        // A room has no walls before its first step.
        if (!PressMainButton() && DrovaneLevelManager.Player is { Running: true } hero)
            Play(hero);
        _keys.Read(state);
    }

    // A screen waits for its main button, the one that asks for the eye.
    private bool PressMainButton()
    {
        if (S.ViewManager?.GetTopView() is not { IsOpening: false, MainButton: Button { Can: true, Object.ActiveInScene: true } button })
            return false;

        if (Time.Real >= _pressAt)
        {
            _pressAt = Time.Real + 0.8d;
            MainThread.PostNext(() => Ui.Press(button));
        }
        return true;
    }

    private void Play(DrovaneCharacter hero)
    {
        if (_room != LevelManager.Instance || _map is null)
            (_room, _map, _goal, _next) = (LevelManager.Instance, new RoomMap(), null, null);

        var feet = hero.Controller?.Bottom ?? hero.Position;
        var isGrounded = hero.Controller is not { State.IsGrounded: false };
        // On the ground a new jump needs a new press; in the air a press would count for the landing.
        _mayJump = isGrounded != _heldJump;
        if (_map.Below(feet) is not { } on)
            return;

        if (DrovaneLevelManager.Instance is { IsLevelCompleted: true } && ExitDoor.Find() is { } door)
            Walk(feet, isGrounded, on, _map.Below(door), door.X);
        else if (!StandsStill)
            Fight(hero, feet, isGrounded, on);
    }

    // Some can only be hit from where they stand.
    private bool IsBold => Time.Now < _boldUntil;

    private void Fight(DrovaneCharacter hero, Vector2 feet, bool isGrounded, Ledge on)
    {
        if (hero.CurrentTarget.Exists())
            _lastSawSomebody = Time.Now;
        else if (Time.Now - _lastSawSomebody > Patience)
            _boldUntil = Time.Now + Boldness;
        if (_goal is null || isGrounded && Time.Now >= _chooseAt)
        {
            _goal = Choose(on);
            _chooseAt = Time.Now + SecondsInOnePlace;
        }

        var (threat, distance) = Nearest(feet);
        var isSomebodyNear = threat is not null && distance < (IsBold ? TooClose : SafeDistance);
        var step = _dangers.Avoid(feet + new Vector2(0f, EyeHeight), isGrounded);
        var isAware = Notice(isSomebodyNear || step is not null);
        if (isAware && isSomebodyNear)
            Dodge(feet, threat!.Position, distance, isGrounded, on);
        else if (isAware && step is not null)
            Hold(step.Value);
        else
            Walk(feet, isGrounded, on, _goal?.Ledge, _goal?.X ?? feet.X);
    }

    private bool Notice(bool isInDanger)
    {
        if (!isInDanger)
            _safeAt = Time.Now;
        return isInDanger && Time.Now - _safeAt >= ReactionSeconds;
    }

    // Away from it while there is room, else over it.
    private void Dodge(Vector2 feet, Vector2 threat, float distance, bool isGrounded, Ledge on)
    {
        var away = feet.X >= threat.X ? 1f : -1f;
        var room = away > 0f ? on.Right - feet.X : feet.X - on.Left;
        var isLevel = MathF.Abs(threat.Y - feet.Y) < 1.5f;
        var isCornered = room < 1.2f;
        Hold(new(isCornered ? -away : away, Jump: !isGrounded || (isLevel && distance < 2.4f), Down: false));
    }

    private void Walk(Vector2 feet, bool isGrounded, Ledge on, Ledge? to, float x)
    {
        // In the air below is only what one flies over: the jump goes on to where it was meant to.
        if (isGrounded || _next is null)
            _next = to is null ? null : _map!.Step(on, to);
        if (_next is not null)
            Hold(Route.Take(feet, isGrounded, on, _next));
        else
            Hold(new(MathF.Abs(x - feet.X) < 0.3f ? 0f : Route.Towards(feet.X, x), Jump: false, Down: false));
    }

    private void Hold(Move move)
    {
        if (move.X != 0f)
            _keys.Hold(move.X > 0f ? Key.Right : Key.Left);
        _heldJump = move.Jump && _mayJump;
        if (_heldJump)
            _keys.Hold(Key.Space);
        if (move.Down)
            _keys.Hold(Key.Down);
    }

    /// <summary>The place with the best view at a healthy distance.</summary>
    private Spot? Choose(Ledge on)
    {
        Spot? best = null;
        var bestScore = float.NegativeInfinity;
        foreach (var ledge in _map!.Ledges)
        {
            if (ledge != on && _map.Step(on, ledge) is null)
                continue;

            foreach (var x in ledge.Places)
            {
                var score = Score(new(x, ledge.Y + EyeHeight)) + Rng.Range(0f, 2f);
                if (score > bestScore)
                    (best, bestScore) = (new(ledge, x), score);
            }
        }
        return best;
    }

    private float Score(Vector2 eye)
    {
        var score = 0f;
        foreach (var enemy in DrovaneLevelManager.Instance!.Enemies)
        {
            var way = enemy.Position - eye;
            var distance = way.Length();
            if (DistanceTo(enemy, eye) < (IsBold ? TooClose : SafeDistance))
                score -= 6f;
            else if (!Physics.Ray(eye, way / distance, distance, Walls, out _))
                score += MathF.Max(4f - MathF.Abs(distance - BestDistance) * 0.4f, WorstView);
        }
        return score;
    }

    private static (DrovaneCharacter? Enemy, float Distance) Nearest(Vector2 feet)
    {
        DrovaneCharacter? nearest = null;
        var least = float.MaxValue;
        if (DrovaneLevelManager.Instance is { } room)
            foreach (var enemy in room.Enemies)
            {
                var distance = DistanceTo(enemy, feet);
                if (distance < least)
                    (nearest, least) = (enemy, distance);
            }
        return (nearest, least);
    }

    // To the middle of somebody small; the large reach further.
    private static float DistanceTo(DrovaneCharacter enemy, Vector2 from) =>
        Vector2.Distance(enemy.Position, from) - MathF.Max(0f, enemy.Controller is { } body ? body.Size.X / 2f - 0.6f : 0f);

    private readonly record struct Spot(Ledge Ledge, float X);
}
