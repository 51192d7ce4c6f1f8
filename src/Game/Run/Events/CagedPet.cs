using Drovane.Kit;
using Drovane.Run.Abilities;
using Drovane.Run.Ai;
using Drovane.Run.Combat;

namespace Drovane.Run.Events;

/// <summary>A pet of a <see cref="PetCage"/>: it waits, walks out, helps the hero, and leaves when the room is done.</summary>
internal sealed class CagedPet
{
    private const string InCage = "PetInCage";
    private const string Escaping = "PetInCageMovement";
    private const float OutOfSight = 5f;
    private const float LongestFlight = 5f;

    private readonly DrovaneCharacter _pet;
    private readonly Vector2 _offset;
    private readonly float _speed;
    private readonly string _normalState = "";
    private bool _isFollowing;

    /// <param name="offset">Its place beside the hero, once it is free.</param>
    public CagedPet(DrovaneCharacter pet, Vector2 offset, List<Vector2> escapePath, float speed, bool callsOut)
    {
        _pet = pet;
        _offset = offset;
        _speed = speed;
        pet.InitAsFriendlyPet(isTempPet: true);
        pet.Get<PetCharacterIdleSound>()?.EnableIdleInLoop(callsOut);
        if (pet.Get<AIBrain>() is not { States: [var normal, ..] } brain)
            return;

        _normalState = normal.Name;
        var escape = brain.Object.Add(new AIActionPetInCageMovement
        {
            MovementSpeed = speed,
            MovementPath = escapePath,
            OnPathPointReached = OnPathPointReached,
            OnMovementEnd = Follow,
        });
        brain.States.Insert(0, new AIState { Name = InCage });
        brain.States.Add(new AIState { Name = Escaping, Actions = [escape] });
    }

    public void Release()
    {
        _pet.Get<PetCharacterIdleSound>()?.EnableIdleInLoop(false);
        _pet.Brain?.TransitionToState(Escaping);
    }

    /// <summary>Up and away. One that is still behind bars, or on its way out, stays for now.</summary>
    public void Leave(Box room)
    {
        if (!_isFollowing)
            return;

        _pet.Get<CharacterFollowTarget>()?.StopFollowingTarget();
        var rise = MathF.Abs(room.Top - _pet.Position.Y) + OutOfSight;
        Tween.Move(_pet.Object, _pet.Position + new Vector2(Rng.Range(-10, 10), rise), MathF.Min(rise / _speed, LongestFlight))
            .Ease(Ease.InQuad).Then(() => _pet.Object.Active = false);
    }

    private void OnPathPointReached(int point)
    {
        if (point == 0)
            _pet.Get<CharacterSwitchModel>()?.SwitchToNext();
    }

    private void Follow()
    {
        _isFollowing = true;
        _pet.Brain?.TransitionToState(_normalState);
        if (_pet.Get<CharacterFollowTarget>() is { } follow)
        {
            follow.SetTarget(DrovaneLevelManager.Player?.Object);
            follow.SetOffset(_offset);
        }
        if (DrovaneLevelManager.Instance is { IsLevelCompleted: true } room)
            Leave(room.LevelBounds);
    }
}
