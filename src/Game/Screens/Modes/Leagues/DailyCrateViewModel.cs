using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Screens.Rewards;
using Drovane.Social;

namespace Drovane.Screens.Modes;

/// <summary>The crate that the first run of a day brings.</summary>
public abstract class DailyCrateViewModel(string leagueId, string noCycleTextId)
{
    public bool CanClaim { get; private set; }

    public bool IsClaimed { get; private set; }

    /// <summary>Why there is nothing to claim.</summary>
    public string ClaimReason { get; private set; } = "";

    /// <summary>Until the next day of crates, once today's is taken.</summary>
    public long TimeLeft { get; private set; }

    public void UpdateClaimButtonState()
    {
        var (waiting, runs, refreshTime) = ReadToday();
        var hasCycle = S.LeagueService?.GetLeague(leagueId)?.CurrentCycleData is not null;
        CanClaim = waiting > 0;
        IsClaimed = !CanClaim && runs > 0;
        TimeLeft = IsClaimed ? refreshTime - ModelTimeHelpers.GetTimeNow() : 0;
        ClaimReason = CanClaim ? ""
            : Texts.Get(IsClaimed ? "Popup.League.Generic.Claimed" : hasCycle ? "Popup.League.Generic.PlayToClaim" : noCycleTextId);
    }

    public void OnClaimRewardClick()
    {
        if (CanClaim && Claim() == ModelCommandErrorType.Ok)
            OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(showIndividualRewards: true);
    }

    /// <summary>Begins a new day when the last is over.</summary>
    protected abstract (int Waiting, int Runs, long RefreshTime) ReadToday();

    protected abstract ModelCommandErrorType Claim();
}

public sealed class TowerTournamentRewardItemViewModel() : DailyCrateViewModel(EoCLeague.LeagueId, "Popup.League.Error.NoCycle")
{
    protected override (int Waiting, int Runs, long RefreshTime) ReadToday()
    {
        var tower = S.PlayerModel.EndlessTowerModel;
        tower.UpdateTowerDailyReward();
        return (tower.ClaimableDailyRewardCount, tower.TowerDailyRewardRunCount, tower.TowerDailyRewardRefreshTime);
    }

    protected override ModelCommandErrorType Claim() => S.ModelCommandManager.Execute(new ClaimDailyLeagueRewardCommand());
}

public sealed class ArenaPvPRewardItemViewModel() : DailyCrateViewModel(ArenaPvPLeague.LeagueId, "Popup.League.Error.ArenaPvP.NoCycle")
{
    protected override (int Waiting, int Runs, long RefreshTime) ReadToday()
    {
        var arena = S.PlayerModel.ArenaPvPModel;
        arena.UpdateArenaPvpDailyReward();
        return (arena.ClaimableDailyRewardCount, arena.ArenaPvpDailyRewardRunCount, arena.ArenaPvpDailyRewardRefreshTime);
    }

    protected override ModelCommandErrorType Claim()
    {
        var result = S.ModelCommandManager.Execute(new ClaimDailyArenaPvpRewardCommand());
        if (result == ModelCommandErrorType.Ok)
            ArenaEngagement.Use("chest_", CurrencyType.None);
        return result;
    }
}
