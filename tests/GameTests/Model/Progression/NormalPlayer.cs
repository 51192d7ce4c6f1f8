using Drovane.Autoplay;
using Drovane.Data;
using Drovane.GameTests.Model.Run;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Run;

namespace Drovane.GameTests.Model.Progression;

/// <summary>
/// Plays the shipped game 45 minutes a day, opens every chest and improves whatever it can. How far skill leads is given.
/// </summary>
internal sealed class NormalPlayer : IDisposable
{
    private const int RunsADay = 5;
    private const int SecondsARun = 9 * 60;

    private readonly PlayedRun _game;
    private int _coinsBefore;

    public NormalPlayer(int seed)
    {
        _game = new PlayedRun(seed);
        Model.BlackboardModel.SetToggle("World.Completed.0", true);
        LaterWorlds.AddTo(Data);
    }

    public GameData Data => _game.Player.GameData;

    public PlayerModel Model => _game.Player.Model;

    public List<string> Errors => _game.Errors;

    public CharacterItemModel Hero => Shopper.Hero;

    /// <summary>All gems go into coins, none into heroes.</summary>
    public bool WantsCoinsForGems { get; init; }

    public int CoinsBought { get; private set; }

    /// <summary>Of the last day.</summary>
    public int Improvements { get; private set; }

    public int CoinsEarned { get; private set; }

    public int CoinsLeft => Model.CurrencyInventory.SoftAmount;

    /// <param name="openWorld">The last world that the player has opened by the evening.</param>
    public void PlayDay(int openWorld)
    {
        Improvements = 0;
        CoinsEarned = 0;
        _coinsBefore = CoinsLeft;
        Model.StartSessionLate(0);
        GiftRound.Collect();
        for (var run = 0; run < RunsADay; run++)
        {
            var newest = Model.GetLastStoryWorldUnlockedId();
            // The newest world is for coins and for the next valve, others for their portrait pieces.
            var world = run % 2 == 0 ? newest : Shopper.FindWingWithPieces(newest, forStars: run == 1);
            Play(world, wins: world < openWorld || Model.HasCompletedStory());
            Spend();
            _game.Player.Clock.Advance(SecondsARun);
        }

        GiftRound.Collect();
        Spend();
        _game.Player.Clock.Advance(86400 - RunsADay * SecondsARun);
    }

    public void Dispose() => _game.Dispose();

    private void Play(int world, bool wins)
    {
        Assert.Equal(ModelCommandErrorType.Ok, _game.Start(world));
        var rooms = wins ? _game.Run.RoomList.Count : 16;
        for (var room = 0; room < rooms; room++)
        {
            PlayedRun.Do(new StartRoomCommand());
            // What a fight counts.
            Model.BlackboardModel.IncreaseCounter("KillEnemy", 4);
            Model.BlackboardModel.IncreaseCounter("GetPerk", 1);
            PlayedRun.Do(new CompleteRoomCommand { TimeSpent = 20, TotalBossesKilled = room == 20 ? 1 : 0 });
        }

        Model.BlackboardModel.IncreaseCounter("TalkAngel", 1);
        _game.End(wins ? EndCoreGameCommand.Result.Complete : EndCoreGameCommand.Result.Fail);
        PlayedRun.Do(new CollectCoreGameRewards());
        Shopper.CollectRewards();
    }

    private void BuyCoins()
    {
        var before = CoinsLeft;
        foreach (var pack in Model.ShopModel.ShopItemModels.Items.Where(item => item.ShopItemData!.ShopCategoryId == "Soft")
            .OrderByDescending(item => item.Price))
            while (pack.Price <= Model.CurrencyInventory.HardAmount)
                Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new ShopBuyCommand(pack.Id)));
        CoinsBought += CoinsLeft - before;
    }

    private void Spend()
    {
        CoinsEarned += CoinsLeft - _coinsBefore;
        if (WantsCoinsForGems)
            BuyCoins();
        Improvements += Shopper.Spend();
        _coinsBefore = CoinsLeft;
    }
}
