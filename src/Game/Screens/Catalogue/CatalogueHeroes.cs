using Drovane.Data;
using Drovane.Screens.Heroes;
using Drovane.Screens.Pets;

namespace Drovane.Screens.Catalogue;

/// <summary>The catalogue's lists of heroes and pets.</summary>
public static class CatalogueHeroes
{
    private const int LastPetSkillLevel = 3;

    public static CatalogueSection[] GetSections() =>
    [
        new("Heroes", static () => S.GameData.Characters.Select(OfHero)),
        new("Pets", static () => S.GameData.PetCharacters.Select(OfPet)),
    ];

    private static CatalogueEntry OfHero(CharacterData row)
    {
        var cell = new CharacterItemViewModel(row.Id);
        return new(row.Id, cell.Name, CharactersConverters.GetCharacterIcon(row.Id))
        {
            Hero = new(row.Id),
            IsLocked = !cell.IsBought,
            TierSprite = cell.TierSprite,
            Describe = () => CharactersConverters.GetCharacterDescription(row.Id),
            ListFacts = () => [GetElement(row.ElementalType), PerkFacts.Of(cell), GetFirstSkill(row)],
        };
    }

    private static CatalogueEntry OfPet(PetCharacterData row)
    {
        var cell = new PetItemViewModel(row.Id);
        return new(row.Id, cell.Name, AssetRepositoryConverters.Find("Icon_Pets_" + row.Id))
        {
            PetId = row.Id,
            IsLocked = !cell.IsBought,
            TierSprite = cell.TierSprite,
            Describe = () => PetConverters.GetPetDescription(row.Id),
            ListFacts = () => S.GameData.PetSkillTrees
                .Where(skill => skill.Id == row.SkillTreeId && skill is { Index: 0, Level: 0 or LastPetSkillLevel })
                .Select(static skill => OfSkill(new(null, skill))),
        };
    }

    private static PerkFacts? GetElement(ElementalTypes element) => element == ElementalTypes.None ? null : new(
        CharactersConverters.GetElementalIcon(element), Texts.Get($"Elemental.{element}"),
            Texts.Get("Popup.Catalogue.Element.Description"));

    private static PerkFacts? GetFirstSkill(CharacterData row) =>
        S.GameData.SkillTrees.Find(skill => skill.Id == row.SkillTreeId) is { } first ? OfSkill(new(null, first)) : null;

    private static PerkFacts OfSkill(SkillTreeItemViewModel skill) => new(skill.Icon, skill.SkillTreeName, skill.Description ?? "");
}
