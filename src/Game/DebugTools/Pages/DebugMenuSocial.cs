using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Social;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>Leagues, the guild and its chat.</summary>
public static class DebugMenuSocial
{
    private const int TowerWorld = 1000;

    [DebugMenu("Leagues/AddDebugPlayers/EoC", "EoC", 20, AutoClose = true)]
    [DebugMenu("Leagues/AddDebugPlayers/MiniTower", "MiniTower", 99, AutoClose = true)]
    public static async Task AddDebugPlayers(string leagueId, int number)
    {
        if (S.LeagueService?.GetLeague(leagueId) is { HasStartedLeagueMode: true } league)
            await Call("add_debug_players", new() { ["tournamentId"] = league.CurrentTournamentId, ["numberPlayers"] = number });
        else
            S.Log.Error("League does not exist or you have no score");
    }

    [DebugMenu("Leagues/Info/EoC", "EoC")]
    public static string? LeagueInfo(string leagueId) => S.LeagueService?.GetLeague(leagueId) is not { } league ? null
        : $"Division {league.CurrentDivision}\nPast Scores {string.Join(',', league.PastScores ?? [])}\nPower {league.GetPlayerPower()}";

    [DebugMenu("Progression/Tower/Set League", "EoC", AutoClose = true)]
    [DebugMenu("Progression/ArenaPvP/Set League", "ArenaPvP", AutoClose = true)]
    public static IEnumerable<DebugChoice> GetLeagueDivisions(string leagueId) =>
        Enumerable.Range(0, S.LeagueService?.GetLeague(leagueId)?.CurrentCycleData?.Divisions ?? 4).Select(division => new DebugChoice(
            $"{division + 1} {League.GetDivisionName(division)}",
            () => S.NakamaService?.EditMetadata(leagueId, new Dictionary<string, object?> { ["division"] = division }).WrapErrors()));

    [DebugMenu("Leagues/Tower/Skip 1 floor", 1)]
    [DebugMenu("Leagues/Tower/Skip 5 floors", 5)]
    [DebugMenu("Leagues/Tower/Skip 10 floors", 10)]
    public static void SkipFloors(int floors) => Player.EndlessTowerModel.DebugIncrementTowerFloor(floors);

    [DebugMenu("Leagues/Tower/Reset floors")]
    public static void ResetFloors()
    {
        Player.EndlessTowerModel.TowerFloor = 0;
        Player.EndlessTowerModel.IsLastTowerFloorCompleted = false;
        Player.BlackboardModel.RemoveCounter(PlayerModel.GetBlackboardCompletedLevelCounterName(TowerWorld));
    }

    [DebugMenu("Test/Chat/Guild/Generate 10 messages", 10, AutoClose = true)]
    [DebugMenu("Test/Chat/Guild/Generate 50 messages", 50, AutoClose = true)]
    [DebugMenu("Test/Chat/Guild/Generate 100 messages", 100, AutoClose = true)]
    public static async Task GenerateMessages(int count)
    {
        if (S.GuildsService?.PlayerGuild is not { } guild || S.ChatService is not { } chat
            || await chat.JoinChatWithGroupAsync(guild.Id) is not { } channel)
        {
            NotificationViewHelpers.OpenGenericNotTranslated("Error", "You need to have opened the guild chat before calling this.", "Ok");
            return;
        }

        for (var i = 1; i <= count && S.ChatService == chat
            && await chat.SendNewMessageAsync(channel.Id, $"Let's beat this guild boss. {i}") is not null; i++)
            await Wait.Real(1.5f);
    }

    [DebugMenu("Test/Guilds/Give Bp Gift", AutoClose = true)]
    public static void GiveBpGift() => S.GuildsService?.CreateGift(GuildGiftsModel.PassBought, null);

    [DebugMenu("Test/Guilds/Send Character bought message", AutoClose = true)]
    public static void GuildsCharacterBought() =>
        S.GuildsService?.SendChatMessage(ChatConstants.ChatMessageCharacterUnlocked, S.GameData.Characters[^1].Id, "5");

    [DebugMenu("Test/Guilds/Force Reload Gift Config", AutoClose = true)]
    public static void ForceReloadGiftConfig() => Execute(new SeasonalPassForceGiftConfigDebugCommand());

    [DebugMenu("Test/Top Guilds/Add trophies")]
    public static async Task AddTrophies(int score)
    {
        Execute(new UpdateActiveLiveEventCommand(resetPlayedEventId: false));
        if (TitanHelpers.GetActiveTitanMainEvent() is not { } titan)
            return;

        var child = Player.LiveEventsModel.Events.Items.Find(each => each.LiveEventData?.Parent == titan.Id && !each.HasEnded()
            && !each.IsInFuture());
        foreach (var scored in new[] { titan, child }.OfType<LiveEventModel>())
        {
            scored.Score += score;
            scored.GuildMilestoneScore += score;
        }

        if (S.GuildsService is not { PlayerGuild: { } guild } guilds)
            return;

        guild.Metadata.GetOrCreateChest(titan.Id, titan.StartTime, titan.GetEndTime()).SetLocalPlayerScore(titan.Score);
        await guilds.SharedChestsManager.UpdateScoreAsync(guild, titan);
    }

    [DebugMenu("Test/Top Guilds/Add x guilds")]
    public static async Task AddGuilds(int number)
    {
        for (var i = 0; i < number && S.GuildsService?.PlayerGuild is not null; i++)
        {
            var guild = GuildNakama.CreateRandomGuild();
            await Call("topGuilds_DebugAddScore", new() { ["guildId"] = guild.Id, ["guildName"] = guild.Name,
                ["guildEmblem"] = guild.Emblem, ["score"] = 9 + 3 * i });
        }
    }

    private static Task Call(string function, Dictionary<string, object?> request) =>
        S.NakamaService?.CallRpc(function, request) ?? Task.CompletedTask;
}
