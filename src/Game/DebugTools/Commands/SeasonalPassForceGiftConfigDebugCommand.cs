namespace Drovane.DebugTools;

/// <summary>Fills the guild's and the player's allowance of gifts as a new season would.</summary>
public sealed class SeasonalPassForceGiftConfigDebugCommand : DebugCommand
{
    protected override void Change()
    {
        if (S.GuildsService?.PlayerGuild is { } guild)
            S.PlayerModel.GuildModel.GiftsModel.BeginSeasonInGuild(guild, S.PlayerModel.SeasonalPassModel.Season);
    }
}
