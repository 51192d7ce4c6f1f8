namespace Drovane.DebugTools;

/// <summary>What a preset says of heroes, pets, equipment and worlds. Levels and stars hold for all that is owned.</summary>
public sealed class KickStartConfigItemGame : KickStartConfigItem
{
    /// <summary>The presets that come with the game, as JSON.</summary>
    public static string Config => Assets.Text("DebugTools/KickStartPresets")!;

    /// <summary>None for one of each.</summary>
    public string[]? UnlockedEquipmentItems { get; init; }

    public int NumberUpgrades { get; init; }
    public bool UnlockCharacters { get; init; }
    public bool UnlockPetCharacters { get; init; }
    public bool UnlockKeepsakes { get; init; }
    public int KeepsakeStars { get; init; }
    public int CharacterLevels { get; init; }
    public int CharacterStars { get; init; }
    public int PetCharacterLevels { get; init; }
    public int PetCharacterStars { get; init; }

    /// <summary>The worlds of the story before it are completed.</summary>
    public int WorldId { get; init; }

    public int SkinTokens { get; init; }

    /// <summary>Heroes learn their skills below this level.</summary>
    public int UnlockedSkillTreeLevel { get; init; }

    public bool UnlockAllPetSkillTrees { get; init; }
    public bool EquipPet { get; init; }
    public bool UnlockAllTrials { get; init; }
    public int TrialsMasteryLevel { get; init; }

    /// <summary>Has a name, and is a member of a guild of the hotel's staff.</summary>
    public bool JoinGuild { get; init; }

    /// <summary>What lies in the pockets besides, written as in the tables: "KeyGold:5" or "WeaponUzi:0:9".</summary>
    public string[] Items { get; init; } = [];
}
