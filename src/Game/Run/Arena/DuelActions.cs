using Drovane.Run.Ai;
using Drovane.Run.Effects;

namespace Drovane.Run.Arena;

/// <summary>Tells the opponent where to go. It aims and shoots by itself, as every hero does.</summary>
public abstract class AIDuelAction : AIAction
{
    protected DuelFootwork Legs { get; private set; } = null!;

    protected override void Initialization() => Legs = Brain.Require<DuelFootwork>();

    protected internal override void ResetOnStun() => Legs?.Stand();
}

/// <summary>Moves from place to place with a view of the hero, and takes the orbs along that lie near.</summary>
public sealed class AIActionDuel : AIDuelAction
{
    private const float EyeHeight = 0.6f;
    private const float WorthOfView = 6f;
    private const float CostOfWay = 0.15f;
    private const float Whim = 3f;

    private readonly List<ArenaXpItem> _orbs = [];
    private ArenaXpItem? _orb;
    private Vector2 _place;
    private double _chooseAt;

    [Authored("How far from the hero it likes to be.")] public float Distance { get; init; } = 7f;
    [Authored("How far it goes for an orb.")] public float Greed { get; init; } = 6f;
    [Authored("Seconds until it thinks again.")] public FloatRange Seconds { get; init; } = new(0.9f, 1.8f);

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _chooseAt = 0d;
    }

    protected internal override void PerformAction()
    {
        if (Time.Now >= _chooseAt && DrovaneLevelManager.Player is { } hero)
        {
            _chooseAt = Time.Now + Rng.Range(Seconds.Min, Seconds.Max);
            _orb = FindOrb();
            // It can't know where a cloaked hero is.
            _place = ChoosePlace(hero.IsCloaked() ? Vector2.Zero : hero.DecoyOrSelf.Position);
        }
        Legs.GoTo(_orb is { Running: true } ? _orb.Position : _place);
    }

    private ArenaXpItem? FindOrb()
    {
        _orbs.Clear();
        Scenes.FindAll(_orbs);
        ArenaXpItem? nearest = null;
        var least = Greed;
        foreach (var orb in _orbs)
            if (orb.Running && Vector2.Distance(orb.Position, Character.Position) is var distance && distance < least)
                (nearest, least) = (orb, distance);
        return nearest;
    }

    private Vector2 ChoosePlace(Vector2 target)
    {
        var (best, bestScore) = (Character.Position, float.NegativeInfinity);
        var ledges = Legs.Map.Ledges;
        if (Legs.Map.Below(Controller.Bottom) is not { } on)
            return best;

        for (var i = 0; i < ledges.Count; i++)
        {
            if (ledges[i] != on && Legs.Map.Step(on, ledges[i]) is null)
                continue;

            for (var k = 0; k < ledges[i].Places.Count; k++)
            {
                var eye = new Vector2(ledges[i].Places[k], ledges[i].Y + EyeHeight);
                if (Score(eye, target) is var score && score > bestScore)
                    (best, bestScore) = (eye, score);
            }
        }
        return best;
    }

    private float Score(Vector2 eye, Vector2 target) =>
        (DrovaneLevelManager.IsLineOfSight(eye, target, 0f, DrovaneLayerManager.ObstaclesNotOneWayLayerMask) ? WorthOfView : 0f)
        - MathF.Abs(Vector2.Distance(eye, target) - Distance) - Vector2.Distance(eye, Character.Position) * CostOfWay + Rng.Range(0f, Whim);
}

/// <summary>Runs for the nearest perk.</summary>
public sealed class AIActionFetchArenaPerk : AIDuelAction
{
    private readonly List<PerkSpawner> _spawners = [];
    private Vector2 _place;

    protected internal override void OnEnterState()
    {
        base.OnEnterState();
        _spawners.Clear();
        Scenes.FindAll(_spawners);
        _place = _spawners.Where(spawner => spawner.IsPerkActive)
            .MinBy(spawner => Vector2.Distance(spawner.Position, Character.Position))?.Position ?? Character.Position;
    }

    protected internal override void PerformAction() => Legs.GoTo(_place);
}
