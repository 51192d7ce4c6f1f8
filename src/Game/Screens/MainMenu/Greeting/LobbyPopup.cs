using Drovane.Screens.Rewards;

namespace Drovane.Screens.MainMenu;

/// <summary>Something that the lobby opens by itself: only while nothing covers it, and one at a time.</summary>
public abstract class LobbyPopup
{
    /// <summary>The player has had enough to read: no offers follow.</summary>
    public bool SilencesOffers { get; init; }

    /// <summary>Not again until the next opening of the lobby.</summary>
    public bool OncePerStay { get; init; }

    /// <summary>Not again on the way back from another screen. After an absence it may come once more.</summary>
    public bool OncePerGreeting { get; init; }

    /// <summary>Done when all that was due has closed. True if anything was shown.</summary>
    public abstract Task<bool> ShowIfDueAsync(Greeting greeting);
}

/// <param name="due">What there is to show now, one popup for each. It is read one item at a time.</param>
public sealed class LobbyPopup<T>(Func<IEnumerable<T>> due) : LobbyPopup
{
    /// <summary>Opens the view. Without it nothing is shown, and what is due stays due.</summary>
    public Func<T, IViewBase?>? Open { get; init; }

    public Action<T>? Before { get; init; }

    /// <summary>Once it has closed.</summary>
    public Action<T>? After { get; init; }

    public override async Task<bool> ShowIfDueAsync(Greeting greeting)
    {
        if (Open is null || ((OncePerStay || OncePerGreeting) && greeting.Menu.AlreadyShown.Contains(this)))
            return false;

        var hasShown = false;
        foreach (var item in due())
        {
            if (greeting.IsOver)
                break;

            // Noted before it closes: closing it begins the next greeting, which would open it again, and again.
            greeting.Menu.AlreadyShown.Add(this);
            if (!await ShowAsync(item))
            {
                if (!hasShown)
                    greeting.Menu.AlreadyShown.Remove(this);
                break;
            }

            hasShown = true;
            greeting.ShowOffers &= !SilencesOffers;
        }
        return hasShown;
    }

    /// <summary>Shows it for this item, due or not. Done when it and the rewards that it gave have closed.</summary>
    public async Task<bool> ShowAsync(T item)
    {
        // What a run has brought flies across the middle of the screen.
        await MainMenuView.WatchLandingAsync();
        if (Open is null || !MainMenuView.IsMainMenuOnTop)
            return false;

        Before?.Invoke(item);
        if (Open(item) is not { } view)
            return false;

        await view.WaitForPopupToCloseAsync();
        await OpenRewardsViewHelper.WaitForRewardViewToCloseAsync();
        // Closed by a reload: the player has not seen it through.
        if (S.ReloadManager is { IsReloading: true })
            return false;

        After?.Invoke(item);
        return true;
    }
}
