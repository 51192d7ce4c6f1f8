/*
 * Commands that unlock pets, set their level and stars, and give the currencies used for them.
 * Level and stars change only pets the player already has, so unlocking comes first if all are
 * meant. Gifts go through Give, which does not let them overflow the soft limit.
 */
using Drovane.Model;

namespace Drovane.DebugTools;

public sealed class UnlockAllPetCharactersDebugCommand : DebugCommand
{
    protected override void Change()
    {
        foreach (var row in S.GameData.PetCharacters)
            S.PlayerModel.PetCharactersModel.AddCharacter(row.Id)?.SkillTreeModel?.Reset();
    }
}

public sealed class SetPetCharactersLevelDebugCommand(int level) : DebugCommand
{
    public int Level { get; set; } = level;

    protected override void Change()
    {
        foreach (var pet in S.PlayerModel.PetCharactersModel.Items)
            pet.Level = Level;
    }
}

/// <summary>No pet falls below the stars that it starts with.</summary>
public sealed class SetPetCharactersStarsDebugCommand(int stars) : DebugCommand
{
    public int Stars { get; set; } = stars;

    protected override void Change()
    {
        // With a start of 3, asking for 1 gives 3 and asking for 5 gives 5. A pet without data
        // takes the asked number as it is.
        foreach (var pet in S.PlayerModel.PetCharactersModel.Items)
            pet.Stars = Math.Max(Stars, pet.PetCharacterData?.StartStar ?? Stars);
    }
}

public sealed class GivePetShardsDebugCommand(int amount, bool isSuper) : DebugCommand
{
    public int Amount { get; set; } = amount;

    public bool IsSuper { get; set; } = isSuper;

    protected override void Change()
    {
        // Each row names its own two currencies, so no id is put together from a prefix here.
        foreach (var row in S.GameData.PetCharacters)
            Give((IsSuper ? row.SuperCurrencyType : row.CurrencyType).ToString(), Amount);
    }
}

public sealed class GivePetHeroMedalsDebugCommand(int amount) : DebugCommand
{
    public int Amount { get; set; } = amount;

    /// <summary>
    /// The enum member's name serves as the inventory id, so renaming the member changes the id
    /// too.
    /// </summary>
    protected override void Change() => Give(nameof(CurrencyType.PetMedal), Amount);
}

public sealed class GivePetSummonKeysDebugCommand(int amount) : DebugCommand
{
    public int Amount { get; set; } = amount;

    protected override void Change() => Give(nameof(CurrencyType.KeyPetSummon), Amount);
}

public sealed class GivePetTreatsDebugCommand(int amount) : DebugCommand
{
    public int Amount { get; set; } = amount;

    protected override void Change() => Give(nameof(CurrencyType.PetTreat), Amount);
}
