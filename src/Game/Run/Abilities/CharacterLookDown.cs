using Drovane.Kit;
using Drovane.Run.Combat;
using Drovane.Run.Hud;

namespace Drovane.Run.Abilities;

/// <summary>Drops through the plank it stands on when the stick points down.</summary>
public sealed class CharacterLookDown : CharacterAbility
{
    private const float Depth = 0.2f;

    private readonly Collider[] _below = new Collider[1];

    [Authored("Does it.")] public bool FallFromOnewayPlatform { get; init; } = true;

    [Authored("Seconds in which no plank carries it.")] public float OneWayPlatformsJumpCollisionOffDuration { get; init; } = 0.3f;

    /// <summary>True in the frame of a drop.</summary>
    public bool IsLookingDown { get; private set; }

    protected internal override void HandleInput()
    {
        IsLookingDown = false;
        if (!FallFromOnewayPlatform || !IsFree || Input!.PrimaryMovement.Y >= -Input.Threshold.Y
            || !Controller.State.IsGrounded || Controller.StandingOn is not { } ground || !PlatformLayers.OneWay.Has(ground.Layer))
            return;

        // On the ground lies a plank that leads nowhere.
        var body = Controller.Bounds;
        if (Physics.OverlapBox(body.Center - new Vector2(0f, Depth), body.Size, 0f, DrovaneLayerManager.PlatformsLayerMask, _below) > 0)
            return;

        IsLookingDown = true;
        Position -= new Vector2(0f, Depth);
        Controller.OneWayOff(OneWayPlatformsJumpCollisionOffDuration);
        Controller.LeaveMovingPlatform();
        if (Character is DrovaneCharacter hero)
            hero.NumberSwipeDownUsed++;
        if (Character.CharacterType == CharacterType.Player)
            Maybe.PlayerModel?.BlackboardModel.IncreaseCounter(PlankHint.Counter, 1);
    }
}
