/*
 * Commands that unlock heroes, set their level and stars, and hand out what they are raised with.
 * Unlocking and shards go through all heroes in the game data, whereas level and stars reach only
 * those the player already has, so unlock first to change them all.
 */
using Drovane.Data;
using Drovane.Model.Progression;

namespace Drovane.DebugTools;

public sealed class UnlockAllCharactersDebugCommand : DebugCommand
{
    protected override void Change()
    {
        // The skill tree is reset only where AddCharacter returns a hero that has one.
        foreach (var row in S.GameData.Characters)
            S.PlayerModel.CharactersModel.AddCharacter(row.Id)?.SkillTreeModel?.Reset();
    }
}

public sealed class SetCharactersLevelDebugCommand(int level) : DebugCommand
{
    public int Level { get; set; } = level;

    protected override void Change()
    {
        foreach (var hero in S.PlayerModel.CharactersModel.Items)
            hero.Level = Level;
    }
}

public sealed class SetCharactersStarsDebugCommand(int stars) : DebugCommand
{
    public int Stars { get; set; } = stars;

    protected override void Change()
    {
        foreach (var hero in S.PlayerModel.CharactersModel.Items)
            hero.Stars = Stars;
    }
}

public sealed class GiveCharacterShardsDebugCommand(int amount, bool super) : DebugCommand
{
    public int Amount { get; set; } = amount;

    public bool Super { get; set; } = super;

    protected override void Change()
    {
        // The currency id is the prefix plus the hero's id, so Coal gets ShardCoal or
        // SuperShardCoal.
        foreach (var row in S.GameData.Characters)
            Give((Super ? "SuperShard" : "Shard") + row.Id, Amount);
    }
}

/// <summary>Rainbow, which stands in for every element, is given twice.</summary>
public sealed class GiveLevelUpCurrencyDebugCommand : DebugCommand
{
    public int Amount { get; set; }

    protected override void Change()
    {
        var inventory = S.PlayerModel.CharactersModel.LevelUpCurrencyInventoryModel;
        // None is left out because it names no element to make a material id from.
        var elements = Enum.GetValues<ElementalTypes>().Where(element => element != ElementalTypes.None);
        var materials = elements.Select(element => CharactersModel.GetLvlUpCurrencyId(element.ToString()));
        foreach (var id in materials.Prepend(CharactersModel.Promotion).Append(CharactersModel.RainbowMaterial))
            inventory.AddItem(id, Amount, canOverflowSoftLimit: false);
    }
}
