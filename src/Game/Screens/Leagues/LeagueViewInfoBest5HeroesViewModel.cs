using Drovane.Data;
using Drovane.Social;

namespace Drovane.Screens.Leagues;

/// <summary>For events that add up the best runs of several heroes: one line for each.</summary>
public sealed class LeagueViewInfoBest5HeroesViewModel : ViewModelBase
{
    public LeagueViewInfoBest5HeroesViewModel(DrovaneLiveEventLeague league)
    {
        var (number, element) = (league.LiveEventData!.BestHeroesNumber, league.LiveEventData.BestHeroesElement);
        foreach (var (hero, score) in league.LiveEventModel?.BestCharactersScore ?? [])
            ScoreItemViewModels.Add(new(hero, league.GetFormattedScore(score, totalScore: false), element));
        while (ScoreItemViewModels.Count < number)
            ScoreItemViewModels.Add(new(null, null, element));

        Intro = element == ElementalTypes.None
            ? Texts.Get("Popup.Event.BestOfHeroes{NumHeroes}", number)
            : Texts.Get("Popup.Event.BestOfHeroes{NumHeroes}{Element}", number, CharactersConverters.GetElementalName(element));
    }

    public List<LeagueBest5HeroesScoreItemViewModel> ScoreItemViewModels { get; } = [];

    public string Intro { get; }
}

/// <summary>A hero's best score. Without a hero it is a place still to be filled.</summary>
public sealed class LeagueBest5HeroesScoreItemViewModel(string? characterId, string? score, ElementalTypes elementalType) : ViewModelBase
{
    public string? CharacterId => characterId;

    public string? Score => score;

    public Sprite? ElementalIcon { get; } = CharactersConverters.GetElementalIcon(elementalType);

    public Task<Sprite?> CharacterIcon => field ??= string.IsNullOrEmpty(characterId)
        ? Task.FromResult(AssetRepositoryConverters.GetIcon("Icon_Character_Unknown"))
        : CharactersConverters.GetCharacterIconOrSkinAsync(characterId);
}
