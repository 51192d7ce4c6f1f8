using System.Globalization;
using Drovane.App;
using Drovane.Autoplay;
using Drovane.DebugTools;
using Drovane.Foundation;
using Drovane.Screens.Guilds;
using Drovane.Screens.Leagues;
using Drovane.Social;

namespace Drovane.Bench;

/// <summary>Opens a guild's chat with thousands of messages and a league's fullest board, and scrolls through both.</summary>
internal static class LongListReport
{
    private const int Messages = 5000;
    private const int Players = 100;
    private const int Glide = 30;

    public static void Print()
    {
        Warmup.CompileAll();
        PoolWork.IsInline = false;
        using var game = new HeadlessGame(seed: 1, StartDay.Usual);
        Await(game.World, new GameLaunch { Prepare = static () => Presets.Apply("Maxed Out") }.RunAsync());
        game.World.Run(10);
        S.PlayerModel.PlayerName = "Mirabel";
        PrintChat(game.World);
        PrintBoard(game.World);
    }

    private static void PrintChat(Headless world)
    {
        var guild = AwaitResult(world, S.GuildsService!.CreateGuildAsync("Chatterboxes", "", GuildType.AnyoneCanJoin, "", "INT", 0)).Guild!;
        var channel = AwaitResult(world, S.ChatService!.JoinChatWithGroupAsync(guild.Id))!;
        // What one player says within a minute would become a single row.
        for (var i = 0; i < Messages / 2; i++)
        {
            Await(world, S.ChatService.SendNewMessageAsync(channel.Id,
                $"Message {i}: who has put the kettle on, and who is going to take it off again?"));
            S.GuildsService.SendChatMessage(ChatConstants.ChatMessageCharacterUnlocked, "Coal", "3");
        }

        world.Run(1);
        Report(world, "chat", "open", 60, step =>
        {
            if (step == 0)
                S.ViewManager.Open<GuildChatView>(new GuildChatViewModel(guild));
        });
        var chat = S.ViewManager.Get<GuildChatView>()!;
        var list = chat.Messages!.Object.Get<ItemList>()!;
        Report(world, "chat", "history", 5000, _ =>
        {
            if (!chat.Context!.Chat.LoadedAll)
                list.ScrollTo(0);
        });
        Scroll(world, "chat", list);
        chat.ForceClose();
        world.Run(1);
    }

    private static void PrintBoard(Headless world)
    {
        foreach (var cycle in S.GameData.LeagueCycles)
            cycle.NumberPlayers = Players;
        var league = S.LeagueService!.GetLeague(EoCLeague.LeagueId)!;
        Await(world, league.JoinLeagueAsync());
        Await(world, league.PostScoreAsync(EoCLeague.ComputeCompositeScore(3005, 90_000)));
        Report(world, "board", "open", 60, step =>
        {
            if (step == 0)
                LeagueUiHelpers.OpenLeaderboardAsync(league.Id);
        });
        Scroll(world, "board", S.ViewManager.Get<LeagueView>()!.Rows);
    }

    private static T AwaitResult<T>(Headless world, Task<T> task)
    {
        Await(world, task);
        return task.GetAwaiter().GetResult();
    }

    // Not much faster than a player's clock, or the game would lose patience with the server.
    private static void Await(Headless world, Task task)
    {
        while (!task.IsCompleted)
        {
            SpinWait.SpinUntil(() =>
            {
                MainThread.Pump();
                return task.IsCompleted;
            }, millisecondsTimeout: 10);
            world.Step();
        }
        task.GetAwaiter().GetResult();
    }

    private static void Scroll(Headless world, string what, ItemList list) => Report(world, what, "scroll", 400, step =>
    {
        if (step % Glide == 0)
            list.ScrollTo(step / Glide % 2 == 0 ? list.Count - 1 : 0, seconds: 0.4f);
    });

    private static void Report(Headless world, string what, string doing, int steps, Action<int> act)
    {
        var times = new double[steps];
        for (var step = 0; step < steps; step++)
        {
            var start = WorkClock.Ms;
            act(step);
            world.Step();
            times[step] = WorkClock.Ms - start;
            // The server answers in its own time.
            SpinWait.SpinUntil(static () => false, millisecondsTimeout: 1);
        }

        Array.Sort(times);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $$"""{"list":"{{what}}","doing":"{{doing}}","medianMs":{{times[steps / 2]:0.##}}"""
            + $$""","p99Ms":{{times[steps * 99 / 100]:0.#}},"slowestMs":{{times[^1]:0.#}}}"""));
    }
}
