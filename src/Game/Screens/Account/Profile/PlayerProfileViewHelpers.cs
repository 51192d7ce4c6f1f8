using Drovane.Model.Features;
using Drovane.Services;
using Drovane.Social;

namespace Drovane.Screens.Account;

public static class PlayerProfileViewHelpers
{
    private const float PatienceSeconds = 7f;

    /// <param name="playerId">On the server.</param>
    /// <param name="league">The one in whose ranking the player was pressed.</param>
    /// <param name="guild">Theirs, if the caller knows it.</param>
    public static async Task OpenPlayerProfileViewAsync(string? playerId, League? league = null, IGuild? guild = null)
    {
        if (string.IsNullOrEmpty(playerId))
            return;

        var views = S.ViewManager;
        string? metadata = null;
        FullScreenLoadingView.Open();
        try
        {
            var theirGuild = guild is null ? FindGuildAsync(playerId) : Task.FromResult<IGuild?>(guild);
            if (S.NakamaService is { } server)
                metadata = (await NakamaRetrier.CallWithTimeout(() => server.GetUserAccount(playerId), PatienceSeconds))?.Metadata;
            guild = await theirGuild;
        }
        finally
        {
            FullScreenLoadingView.CloseNow();
        }

        // The game may have been reloaded meanwhile.
        if (views != S.ViewManager)
            return;

        if ((PublishedProfile.Read(metadata) ?? PublishedProfile.OfMember(guild, playerId)) is { } profile)
            views.ForceOpen<PlayerProfileView>(new PlayerProfileViewModel(playerId, profile, guild, league));
        else
            NotificationViewHelpers.OpenGenericError();
    }

    private static async Task<IGuild?> FindGuildAsync(string playerId) =>
        FeatureSwitch.IsUnlocked("Guilds") && S.GuildsService is { } guilds
        ? await NakamaRetrier.CallWithTimeout(() => guilds.GetUserGuildAsync(playerId), PatienceSeconds)
        : null;
}
