using Drovane.Model.Commands;
using Drovane.Model.Inventories;

namespace Drovane.Screens.Progress;

public sealed class BadgesView : ViewBase<BadgesViewModel>;

/// <summary>Somebody's badges. Of their own, players choose one to wear.</summary>
public sealed class BadgesViewModel(IEnumerable<BadgeViewModel> badges, bool canChooseBadgeDisplayed) : ViewModelBase
{
    public BadgesViewModel(bool canChooseBadgeDisplayed = true) : this(
        [.. Own.Items.Select(static item => new BadgeViewModel(item.Id, item.Amount, item.Id == Own.Displayed)), .. ListUnwon()],
        canChooseBadgeDisplayed)
    { }

    public List<BadgeViewModel> BadgeViewModels { get; } =
    [
        .. badges.OrderBy(static badge => badge.IsMissing).ThenBy(static badge => badge.Id, StringComparer.InvariantCulture),
    ];

    public BadgeViewModel? SelectedBadgeViewModel => BadgeViewModels.Find(static badge => badge.Selected);

    public bool CanChooseBadgeDisplayed { get; } = canChooseBadgeDisplayed;

    public bool IsSelectedBadgeDisplayed => SelectedBadgeViewModel is { } badge && badge.Id == Own.Displayed;

    public bool CanDisplay => CanChooseBadgeDisplayed && SelectedBadgeViewModel is { IsMissing: false } && !IsSelectedBadgeDisplayed;

    /// <summary>Stands in place of the button where there is nothing to press.</summary>
    public string StateText => !CanChooseBadgeDisplayed || CanDisplay || SelectedBadgeViewModel is null ? ""
        : Texts.Get(IsSelectedBadgeDisplayed ? "Skins.Worn" : "Popup.Badges.Locked");

    public string StateIcon => IsSelectedBadgeDisplayed ? "Glyphs/Check" : "Glyphs/Lock";

    private static BadgeInventory Own => S.PlayerModel.BadgeInventory;

    public void OnBadgeClicked(BadgeViewModel clicked) => BadgeViewModels.ForEach(badge => badge.Selected = badge == clicked);

    public void OnDisplayClick()
    {
        if (SelectedBadgeViewModel?.Id is { } id
            && S.ModelCommandManager.Execute(new BadgeSetDisplayCommand(id)) == ModelCommandErrorType.Ok)
            S.LeagueService?.UpdateAllLeaguesMetadata();
    }

    /// <summary>What the house gives, so that the shelf shows what there is to win.</summary>
    private static IEnumerable<BadgeViewModel> ListUnwon() => BadgeConverters.ListAll()
        .Where(static id => Texts.Find("Tooltip.Badge." + id) is not null && Own.Items.All(item => item.Id != id))
        .Select(static id => new BadgeViewModel(id, 0));
}
