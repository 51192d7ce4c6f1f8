namespace Drovane.Run.Pawns;

/// <summary>One part of a boss: where it sits and how strong it is.</summary>
public sealed class DrovanePawnCharacterSpawner : Definition
{
    [Authored("Where it sits.", Required = true)] public SceneObject SpawnPosition { get; init; } = null!;

    [Authored("The part.", Required = true)] public DrovanePawnCharacter PawnCharacterPrefab { get; init; } = null!;

    [Authored("Percent added to its share of the health.")] public int HealthMultiplier { get; init; }

    [Authored("Percent added to its owner's damage.")] public int DamageMultiplier { get; init; }
}
