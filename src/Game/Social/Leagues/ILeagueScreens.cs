using Drovane.Data;

namespace Drovane.Social;

/// <summary>What a league asks of the screens when its cycle ends.</summary>
public interface ILeagueScreens : IService
{
    /// <summary>Whether what the player is looking at may be covered by this league's popups.</summary>
    bool CanOpenEndOfCyclePopups(League league);

    /// <param name="league">In its new division.</param>
    /// <param name="previousDivision">Where the player came from.</param>
    /// <param name="cycle">The one that begins.</param>
    /// <param name="label">Said in place of promoted, stayed or demoted.</param>
    Task ShowDivisionAsync(League league, int previousDivision, LeagueCycleData cycle, string? label = null);

    Task ShowTowerModifiersAsync(LeagueCycleData cycle);

    Task WarnStartNewCycle(League league);
}
