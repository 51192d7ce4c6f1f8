namespace Drovane.Run.Combat;

/// <summary>What a fighter is in this room. It decides how it is set up, whose side it takes and what its deeds set off.</summary>
public enum DrovaneCharacterContextType
{
    NotSet = 0,
    Player = 1,
    Enemy = 2,

    /// <summary>The hero's own pet for the run.</summary>
    CoreFriendlyPet = 3,

    /// <summary>A pet that helps for a while.</summary>
    TempFriendlyPet = 4,

    /// <summary>Called by the hero's perks.</summary>
    PlayerAlly = 5,

    /// <summary>The other hero of an arena match.</summary>
    EnemyPlayer = 6,

    EnemyPlayerAlly = 7,
    EnemyPlayerPet = 8,
}
