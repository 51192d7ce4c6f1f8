namespace Drovane.Screens.Heroes;

/// <summary>Which heroes or pets a list holds.</summary>
public enum CharacterFilter
{
    All = 0,
    OnlyLockedThatNeedMoreShards = 1,
    OnlyUnlockedThatNeedMoreShards = 2,
    OnlyUnlockedThatNeedMoreSuperShards = 3,
}

public static class CharacterViewHelpers
{
    /// <summary>In the order of the game data.</summary>
    public static List<CharacterItemViewModel> GetCharacterListViewModels(CharacterFilter characterFilter = CharacterFilter.All) =>
    [
        .. S.GameData.Characters.Select(static (row, i) => new CharacterItemViewModel(row.Id) { CollectionOrder = i })
            .Where(cell => cell.Passes(characterFilter)),
    ];
}
