using Drovane.Screens.Account;
using Drovane.Social;

namespace Drovane.Screens.Guilds;

/// <summary>A guild inside another screen. A press tells more of it.</summary>
public sealed class GuildInfoPanelViewModel(IGuild guild, bool comingFromPlayerProfile)
{
    public string Name => guild.Name;
    public GuildEmblemViewModel Emblem => new(guild.Emblem);

    public void OnClickGuildInfo()
    {
        // The profile is a popup, and would cover the guild's screen.
        if (comingFromPlayerProfile)
            S.ViewManager.Close<PlayerProfileView>();
        GuildHelpers.OpenGuildView(guild.Id, comingFromPlayerProfile).WrapErrors();
    }
}
