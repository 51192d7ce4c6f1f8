using Drovane.Model.Inventories;

namespace Drovane.Model.Progression;

/// <summary>The player's pets.</summary>
public sealed partial class PetCharactersModel : InventoryModel<PetCharacterItemModel>
{
    /// <summary>Part of the saved format. Pets level up with treats, which are a currency.</summary>
    public InventoryModel<InventoryItemModel> LevelUpCurrencyInventoryModel { get; set; } = new();

    public string? PetCharacterSkin { get; set; }

    public bool HasUnlocked(string? characterId) => Get(characterId) is not null;
}
