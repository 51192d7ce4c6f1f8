using Drovane.Model.Inventories;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The player's pets.</summary>
public sealed partial class PetCharactersModel : InventoryModel<PetCharacterItemModel>, IBlackboardStatistics
{
    /// <summary>Part of the saved format. Pets level up with treats, which are a currency.</summary>
    public InventoryModel<InventoryItemModel> LevelUpCurrencyInventoryModel { get; set; } = new();

    public string? PetCharacterSkin { get; set; }

    /// <summary>The pet of the set of equipment in use.</summary>
    [JsonIgnore] public string? SelectedPetCharacterId => S.PlayerModel?.EquipmentModel.GetEquippedPet();

    public bool HasUnlocked(string? characterId) => Get(characterId) is not null;

    public void UpdateBlackboardStats() => S.PlayerModel.BlackboardModel.SetCounterMax("NumPetsUnlocked", Items.Count);
}
