using Drovane.Screens.Heroes;

namespace Drovane.Screens.Pets;

/// <summary>Lists of pets, and when they ask for attention.</summary>
public static class PetViewHelpers
{
    /// <summary>In the order of the game data.</summary>
    public static List<PetItemViewModel> GetPetListViewModels(CharacterFilter filter = CharacterFilter.All) =>
    [
        .. S.GameData.PetCharacters.Select(static (row, i) => new PetItemViewModel(row.Id) { CollectionOrder = i + 1 })
            .Where(cell => cell.Passes(filter)),
    ];

    public static bool IsPetUnlockOrStarUpgradeAvailable()
    {
        var pets = S.PlayerModel.PetCharactersModel;
        return S.GameData.PetCharacters.Exists(row => pets.Get(row.Id)?.CanUpgradeStars ?? pets.CanUnlockPetCharacter(row.Id));
    }

    public static bool IsPetUpgradeOrNewSkillAvailableForCurrentlySelectedPet() =>
        S.PlayerModel.PetCharactersModel.Get(S.PlayerModel.PetCharactersModel.SelectedPetCharacterId)
            is { CanUpgradeOrPromoteWithSoft: true } or { CanLearnNewSkill: true };
}
