namespace Drovane.Kit;

// The numbers are stored in content and by the animators.

public enum CharacterType
{
    Player = 0,
    AI = 1,
}

public enum Facing
{
    Left = 0,
    Right = 1,
}

/// <summary>Whether a fighter is master of itself.</summary>
public enum CharacterCondition
{
    Normal = 0,
    ControlledMovement = 1,
    Frozen = 2,
    Paused = 3,
    Dead = 4,
}

/// <summary>What a fighter is doing with its legs or wings.</summary>
public enum MovementState
{
    None = 0,
    Idle = 1,
    Walking = 2,
    Falling = 3,
    Dashing = 7,
    WallClinging = 9,
    Jetpacking = 10,
    Jumping = 14,
    Pushing = 15,
    LadderClimbing = 18,
    Gliding = 20,
    Flying = 21,
    FollowingPath = 22,
}

/// <summary>A fighter began to move in another way.</summary>
public readonly record struct MovementChanged(Character Character, MovementState From, MovementState To);
