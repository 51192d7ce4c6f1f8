using Drovane.Run.Perks;

namespace Drovane.Screens.Run;

/// <summary>The many perks with which some events begin, taken one after the other.</summary>
public sealed class CoreGameSelectEventStartingPerksViewModel : PerkSlotMachineViewModelBase
{
    public CoreGameSelectEventStartingPerksViewModel()
    {
        StartingPerks = [.. Enumerable.Range(0, TotalNumberPerks).Select(_ => new PerkItemViewModel())];
        UpdatePerksViewModel();
    }

    public int TotalNumberPerks { get; } = S.PlayerModel.LiveEventsModel.PlayedEventData?.NumberStartingPerks ?? 0;

    public string Title => Texts.Get("Popup.SelectEventStartPerk.Title{Num}", TotalNumberPerks);

    /// <summary>One cell for each pick, empty until it is made.</summary>
    public IReadOnlyList<PerkItemViewModel> StartingPerks { get; }

    public void UpdatePerksViewModel()
    {
        foreach (var (cell, perkId) in StartingPerks.Zip(S.PlayerModel.CoreGameModel?.EventStartPerks ?? []))
            if (PerksConverters.PerkNameExists(perkId))
                cell.Set(perkId);
    }
}
