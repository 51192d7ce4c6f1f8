using Drovane.Data;

namespace Drovane.Model.LiveOps;

/// <summary>The bank that runs for the player now, with all its sizes.</summary>
public sealed class PiggyBankEvent(PiggyBankData row)
{
    private readonly List<PiggyBankData> _tiers =
        [.. S.GameData.PiggyBankDatas.Where(tier => tier.Id == row.Id).OrderBy(tier => tier.Level)];

    public string Id => row.Id;

    public string StartDate { get; } = row.GetRoundStart();

    public string Duration => row.Duration;

    /// <summary>Coins that a run may drop; 0 is no limit.</summary>
    public int MaxPerRun => row.MaxPerRun;

    public string AutoOpen => row.AutoOpen;

    public string Condition => row.Condition;

    public int NumberOfTiers => _tiers.Count;

    public bool IsRunning => ModelTimeHelpers.IsCurrentTimeInRange(StartDate, Duration);

    public PiggyBankData? GetTier(int index) => _tiers.ElementAtOrDefault(index);
}
