using Drovane.Data;
using Drovane.Model.Inventories;

namespace Drovane.Model.Progression;

/// <summary>The player's heroes and the materials that level them up.</summary>
public sealed partial class CharactersModel : InventoryModel<CharacterItemModel>, IBlackboardStatistics
{
    public InventoryModel<InventoryItemModel> LevelUpCurrencyInventoryModel { get; set; } = new();

    public bool HasUnlocked(string? characterId) => Get(characterId) is not null;

    /// <summary>Gives the player the hero. Null when there is no such hero.</summary>
    public CharacterItemModel? AddCharacter(string characterId)
    {
        if (S.GameDataLoader.GameData.GetCharacter(characterId) is not { } row)
            return null;

        var character = GetOrCreate(characterId);
        character.SkillTreeModel ??= new SkillTreeModel(row.SkillTreeId);
        return character;
    }

    public void UpdateBlackboardStats()
    {
        var blackboard = S.PlayerModel.BlackboardModel;
        foreach (var character in Items)
        {
            blackboard.SetCounterMax("MaxCharacterLevel", character.Level);
            blackboard.SetCounterMax("MaxCharacterStars", character.Stars);
        }

        blackboard.SetCounterMax("TotalCharactersStars", Items.Sum(character => character.Stars));
        blackboard.SetCounterMax("AllElementsCharactersUnlocked", HasEveryElement() ? 1 : 0);
    }

    private bool HasEveryElement()
    {
        var owned = Items.Select(character => S.GameDataLoader.GameData.GetCharacter(character.Id)?.ElementalType).ToHashSet();
        return Enum.GetValues<ElementalTypes>().All(element =>
            element is ElementalTypes.None or ElementalTypes.Rainbow || owned.Contains(element));
    }
}
