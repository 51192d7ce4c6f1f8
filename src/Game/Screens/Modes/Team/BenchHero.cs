using Drovane.Data;
using Drovane.Model.Progression;
using Drovane.Run.Perks;

namespace Drovane.Screens.Modes;

/// <summary>A hero who may still join the team, or could once unlocked.</summary>
public sealed class BenchHero(CharacterData row, TeamSelectionViewModel team)
{
    public string Id => row.Id;

    public CharacterItemModel? CharacterModel { get; } = S.PlayerModel.CharactersModel.Get(row.Id);

    public bool IsOwned => CharacterModel is not null;

    public int Level => CharacterModel?.Level ?? 0;

    public int Stars => CharacterModel?.Stars ?? 0;

    public string Art => row.AssetAddress;

    public string Palette { get; } = row.ElementalType.ToString().ToLowerInvariant();

    public string Tooltip => Texts.Title(CharactersConverters.GetCharacterName(Id)) + "<br>"
        + (IsOwned ? PerksConverters.GetPerkDescription(row.Perk) : Texts.Get("Popup.TeamSelection.NotOwned"));

    public void OnClick() => team.OnCharacterClicked(Id);
}
