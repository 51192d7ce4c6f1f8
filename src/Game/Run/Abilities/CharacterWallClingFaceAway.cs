using Drovane.Kit;
using Drovane.Run.Weapons;

namespace Drovane.Run.Abilities;

/// <summary>At a wall it looks into the room, and its jumps are whole again.</summary>
public sealed class CharacterWallClingFaceAway : WallClingAbility
{
    private CharacterAutoAimShoot? _aim;
    private JumpAbility? _jump;
    private HorizontalMovement? _walk;

    [Authored("Its jumps are whole again.")] public bool ResetNumberOfJumpsOnCling { get; init; } = true;

    protected override void Initialization()
    {
        _aim = Character.FindAbility<CharacterAutoAimShoot>();
        _jump = Character.FindAbility<JumpAbility>();
        _walk = Character.FindAbility<HorizontalMovement>();
    }

    protected internal override void HandleInput()
    {
        base.HandleInput();
        RevertFacing = IsClinging;
        if (_aim is not null)
            _aim.DontTouchFaceDirection = IsClinging;
        if (!IsClinging)
            return;

        if (ResetNumberOfJumpsOnCling)
            _jump?.ResetJumps();
        var isWallLeft = _walk is { CanClimbWalls: true } || Input!.PrimaryMovement.X == 0f
            ? WallSide == Side.Left
            : Input.PrimaryMovement.X < 0f;
        Character.Face(isWallLeft ? Facing.Right : Facing.Left);
    }
}
