using Drovane.Model.Inventories;

namespace Drovane.Model.Progression;

/// <summary>The player's heroes and the materials that level them up.</summary>
public sealed partial class CharactersModel : InventoryModel<CharacterItemModel>
{
    public InventoryModel<InventoryItemModel> LevelUpCurrencyInventoryModel { get; set; } = new();

    public bool HasUnlocked(string? characterId) => Get(characterId) is not null;
}
