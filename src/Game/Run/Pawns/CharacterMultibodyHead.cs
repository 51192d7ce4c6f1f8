using Drovane.Kit;
using Drovane.Run.Ai;
using Drovane.Run.Combat;

namespace Drovane.Run.Pawns;

/// <summary>The head of a snake: its parts follow exactly the way that it came.</summary>
public sealed class CharacterMultibodyHead : Component
{
    private const float SmallMovement = 0.0001f;

    private readonly List<CharacterMultibodyPart> _parts = [];
    private readonly List<float> _behind = [];
    private readonly BodyTrail _trail = new();
    private PathMover? _patrol;
    private Vector2 _lastPosition;
    private float _place;
    private int _pathDirection;
    private bool _isReversing;

    [Authored("Its children are the parts, the nearest first.", Required = true)] public SceneObject PartContainer { get; init; } = null!;
    [Authored("Goes backwards when its path turns round.")] public bool ReverseDirectionWithPath { get; init; }
    [Authored("The parts turn to where they go.")] public bool AlignBodyPartsWithPath { get; init; }
    [Authored("They do so at once.")] public bool DisableSmoothSpeed { get; init; }

    protected override void OnStart()
    {
        _patrol = ReverseDirectionWithPath ? Get<PathMover>() : null;
        var flight = AlignBodyPartsWithPath ? Object.GetBelow<AIActionFlyPatrol>(inactive: true) : null;
        // What crawls has no path to be smooth about.
        var crawls = AlignBodyPartsWithPath && Get<CrawlAbility>() is not null;
        if (AlignBodyPartsWithPath && flight is null && !crawls)
            S.Log.Warning($"{Object.Name} bodyparts should align with MovementPath but no AIActionFlyPatrol");

        PartContainer.GetAllBelow(_parts);
        _parts.Reverse();
        foreach (var part in _parts)
        {
            part.Initialize(Get<DamageOnTouch>(), Get<Health>());
            if (flight is not null)
                part.AlignWithPath(flight.FlipRotation, DisableSmoothSpeed ? 0f : flight.SmoothSpeed);
            else if (crawls)
                part.AlignWithPath(flipRotation: false, smoothSpeed: 0f);
        }
    }

    protected override void OnLateUpdate(float seconds)
    {
        if (_parts.Count == 0)
            return;

        if (_behind.Count == 0)
            LayTrail();
        var before = _place;
        Advance(Vector2.Distance(Position, _lastPosition));
        for (var i = 0; i < _parts.Count; i++)
            _parts[i].MoveTo(_trail.At(_place - _behind[i]), isBackwards: _place < before);

        if (_patrol is null)
            _trail.Forget(_place - _behind[0]);
        else
        {
            _isReversing ^= _pathDirection * _patrol.Direction < 0;
            _pathDirection = _patrol.Direction;
        }
    }

    private void LayTrail()
    {
        foreach (var part in _parts)
        {
            _trail.Add(part.Position);
            _behind.Add(_trail.Length);
        }
        _trail.Add(Position);
        (_place, _lastPosition) = (_trail.Length, Position);
        for (var i = 0; i < _behind.Count; i++)
            _behind[i] = _place - _behind[i];
    }

    private void Advance(float distance)
    {
        if (distance <= SmallMovement)
            return;

        if (_patrol is null || (!_isReversing && _place + distance > _trail.Length))
        {
            _trail.Extend(Position);
            _place = _trail.Length;
        }
        else
        {
            _place = Math.Clamp(_place + (_isReversing ? -distance : distance), 0f, _trail.Length);
            Position = _trail.At(_place);
        }
        _lastPosition = Position;
    }
}
