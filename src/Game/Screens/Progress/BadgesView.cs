using Drovane.Model.Commands;
using Drovane.Model.Inventories;

namespace Drovane.Screens.Progress;

public sealed class BadgesView : ViewBase<BadgesViewModel>;

/// <summary>Somebody's badges. Of their own, players choose one to wear.</summary>
public sealed class BadgesViewModel(IEnumerable<BadgeViewModel> badges, bool canChooseBadgeDisplayed) : ViewModelBase
{
    public BadgesViewModel(bool canChooseBadgeDisplayed = true) : this(
        Own.Items.Select(static item => new BadgeViewModel(item.Id, item.Amount, item.Id == Own.Displayed)), canChooseBadgeDisplayed)
    { }

    public List<BadgeViewModel> BadgeViewModels { get; } = [.. badges.OrderBy(static badge => badge.Id, StringComparer.InvariantCulture)];

    public BadgeViewModel? SelectedBadgeViewModel => BadgeViewModels.Find(static badge => badge.Selected);

    public bool CanChooseBadgeDisplayed { get; } = canChooseBadgeDisplayed;

    public bool IsSelectedBadgeDisplayed => SelectedBadgeViewModel is { } badge && badge.Id == Own.Displayed;

    public bool CanDisplay => SelectedBadgeViewModel is not null && !IsSelectedBadgeDisplayed;

    private static BadgeInventory Own => S.PlayerModel.BadgeInventory;

    public void OnBadgeClicked(BadgeViewModel clicked) => BadgeViewModels.ForEach(badge => badge.Selected = badge == clicked);

    public void OnDisplayClick()
    {
        if (SelectedBadgeViewModel?.Id is { } id
            && S.ModelCommandManager.Execute(new BadgeSetDisplayCommand(id)) == ModelCommandErrorType.Ok)
            S.LeagueService?.UpdateAllLeaguesMetadata();
    }
}
