using Drovane.Data;

namespace Drovane.Screens.Leagues;

public sealed class LeaguesListViewModel : ViewModelBase
{
    public LeaguesListViewModel(LeagueCycleData cycleData, int playerDivision)
    {
        var top = cycleData.DivisionsMatchmaking - 1;
        CurrentDivisionIndex = Math.Min(playerDivision, top);
        LeagueDivisionViewModels = [.. Enumerable.Range(0, top + 1)
            .Select(index => new LeagueDivisionViewModel(index == CurrentDivisionIndex ? playerDivision : index, playerDivision,
                cycleData))];
    }

    public IReadOnlyList<LeagueDivisionViewModel> LeagueDivisionViewModels { get; }

    public int CurrentDivisionIndex { get; }
}

/// <summary>All divisions of a league side by side, with the player's marked.</summary>
public sealed class LeaguesListView : ViewBase<LeaguesListViewModel>
{
    [Authored("The divisions.", Required = true)] public ItemList Divisions { get; init; } = null!;

    public override bool NeedInitTopMenuBar => true;

    public override string? OverrideTitle => Texts.Get("League.Divisions");

    public override void OnOpen()
    {
        base.OnOpen();
        Divisions.ScrollTo(Context!.CurrentDivisionIndex);
    }

    protected override void SetupTopMenuBar(TopBar.MenuTopBarViewModel model) => LeagueView.ShowTitleAlone(model, hidesBack: false);
}
