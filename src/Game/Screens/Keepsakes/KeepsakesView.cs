using Drovane.Model.Progression;
using Drovane.Screens.Buying;

namespace Drovane.Screens.Keepsakes;

/// <summary>All keepsakes, the rarest first: set by set, or side by side.</summary>
public sealed class KeepsakesViewModel : ViewModelBase
{
    public IReadOnlyList<KeepsakeItemViewModel> KeepsakeItemViewModels { get; } =
        [.. S.GameData.Keepsakes.OrderByDescending(static row => row.Rarity).Select(static row => new KeepsakeItemViewModel(row))];

    public IReadOnlyList<KeepsakeSetViewModel> KeepsakeSetViewModels { get; } =
        [.. S.GameData.KeepsakeSets.OrderByDescending(static row => row.Rarity).Select(static row => new KeepsakeSetViewModel(row))];

    public bool ShowSets => Keepsakes.ShowSets;
    public bool HasKeepsakes => KeepsakeItemViewModels.Count > 0;
    public string LayoutText => Texts.Get(ShowSets ? "Keepsakes.ShowAll" : "Keepsakes.ShowSets");
    public string Title => Texts.Get("Keepsakes.Title{Owned}{All}", Keepsakes.Items.Count, KeepsakeItemViewModels.Count);

    /// <summary>The one that was nearest to its next step when the page opened. It stays, so that the step is seen.</summary>
    public KeepsakeItemViewModel? Nearest { get; private set; }

    private static KeepsakesModel Keepsakes => S.PlayerModel.KeepsakesModel;

    public void FindNearest()
    {
        Nearest = KeepsakeItemViewModels.MaxBy(static cell => cell.ShowFragments ? cell.FragmentsProgress : -1f);
        foreach (var cell in KeepsakeItemViewModels.Concat(KeepsakeSetViewModels.SelectMany(static set => set.KeepsakeItems)))
            cell.IsShown = cell.Row == Nearest?.Row;
    }

    public void OnShowSetsClick()
    {
        Keepsakes.ShowSets = !Keepsakes.ShowSets;
        View?.UpdateBindings();
    }
}

public sealed class KeepsakesView : ViewBase<KeepsakesViewModel>
{
    [Authored("Thrown at each step.")] public Particles? Confetti { get; init; }

    public override void SetContext(object? context)
    {
        (context as KeepsakesViewModel)?.FindNearest();
        base.SetContext(context);
    }

    public override void OnFocus(IViewBase closedView)
    {
        Context!.FindNearest();
        base.OnFocus(closedView);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        BindersUpdated();
    }

    public override void BindersUpdated()
    {
        base.BindersUpdated();
        if (Context?.Nearest is { } nearest && MainButton is ButtonBuy button)
            KeepsakeUpgradeView.SetAvailability(button, nearest);
    }

    public void OnStep()
    {
        Audio.Play("CharacterStarRankPop");
        Confetti?.Play();
    }
}
