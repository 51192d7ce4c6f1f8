using Drovane.Data;
using Drovane.Screens.Heroes;
using Drovane.Social;

namespace Drovane.Screens.Leagues;

public sealed class LeagueNevCycleDivisionUpdateViewModel : ViewModelBase
{
    public LeagueNevCycleDivisionUpdateViewModel(League league, int playerDivision, int playerPreviousDivision, LeagueCycleData cycleData)
    {
        Result = playerDivision > playerPreviousDivision ? LeagueCycleResult.Promoted
            : playerDivision < playerPreviousDivision ? LeagueCycleResult.Demoted
            : LeagueCycleResult.Stay;
        Division = playerDivision;
        TitleText = LeagueConverters.GetLeagueEndedTitle(league);
        LeagueDivisionIconViewModel = new(playerDivision, cycleData);

        // Losing the last star is still told in stars.
        var hasStars = Math.Max(playerDivision, playerPreviousDivision) >= cycleData.DivisionsMatchmaking
            && playerDivision >= cycleData.DivisionsMatchmaking - 1;
        CycleResultLabel = hasStars
            ? Texts.Get($"Popup.LeagueDivision.{Result}.Stars{{NumStars}}", LeagueDivisionIconViewModel.Number)
            : Texts.Get($"Popup.LeagueDivision.{Result}{{League}}", league.DivisionName);
    }

    public LeagueCycleResult Result { get; }

    public bool IsPromoted => Result == LeagueCycleResult.Promoted;

    public string CycleResultLabel { get; set; }

    public int Division { get; }

    public HeroLook Hero { get; } = HeroLook.OfLocalPlayer(S.PlayerModel.CurrentCharacter);

    public string TitleText { get; }

    public LeagueDivisionIconViewModel LeagueDivisionIconViewModel { get; }
}

/// <summary>Tells in which division the new cycle begins.</summary>
public sealed class LeagueNevCycleDivisionUpdateView : ViewBase<LeagueNevCycleDivisionUpdateViewModel>;
