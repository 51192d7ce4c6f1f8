namespace Drovane.Kit;

/// <summary>
/// Something that the room does, by name: PlayerStarted, LevelStarted, LevelLoaded, WaveStarted, LevelComplete, LastEnemyKilled.
/// </summary>
public readonly record struct GameEvent(string Name);

public enum EngineEventType
{
    LevelStart = 0,
    LevelComplete = 1,
    LevelEnd = 2,
    Pause = 3,
    UnPause = 4,
    PlayerDeath = 5,
    Respawn = 6,
    StarPicked = 7,
    GameOver = 8,
    CharacterSwitch = 9,
    CharacterSwap = 10,
    ContinueUsed = 11,
    EnemyKilled = 12,
    ChangeSkin = 13,
    EnemyDamaged = 14,
    PlayerDamaged = 15,
}

public readonly record struct EngineEvent(EngineEventType Type, Character? Character = null);

public enum CharacterEventKind
{
    Jump,
}

/// <summary>A fighter did something. React to your own only.</summary>
public readonly record struct CharacterEvent(Character Character, CharacterEventKind Kind);

public readonly record struct PointsEvent(int Points);

public readonly record struct ScreenFlash(Color Color, float Seconds, float Alpha);

/// <summary>The room stands still for a moment.</summary>
public readonly record struct FreezeFrame(float Seconds);
