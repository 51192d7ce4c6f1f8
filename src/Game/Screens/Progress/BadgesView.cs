using System.Globalization;
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Drovane.Screens.Buying;
using Drovane.Screens.Heroes;
using Drovane.Screens.Leagues;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;
using Drovane.Screens.Options;
using Drovane.Screens.Pets;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.Shop;
using Drovane.Screens.TopBar;
using Drovane.Services;
using Newtonsoft.Json;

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
        if (SelectedBadgeViewModel?.Id is { } id && S.ModelCommandManager.Execute(new BadgeSetDisplayCommand(id)) == ModelCommandErrorType.Ok)
            S.LeagueService?.UpdateAllLeaguesMetadata();
    }
}
