namespace Drovane.Screens.Account;

/// <summary>Any player as others see them: hero and pet in the middle, gear around them, collections on the left.</summary>
public sealed class PlayerProfileView : ViewBase<PlayerProfileViewModel>
{
    public void OnBadgesClick() => S.ViewManager.Open<Progress.BadgesView>(new Progress.BadgesViewModel(
        Context!.Badges.Select(static badge => new Progress.BadgeViewModel(badge.Id, badge.Number)), canChooseBadgeDisplayed: false));
}
