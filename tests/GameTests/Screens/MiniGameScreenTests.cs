using Drovane.Model;
using Drovane.Model.MiniGames;
using Drovane.Screens.MiniGames;
using Drovane.Screens.Rewards;

namespace Drovane.GameTests.Screens;

/// <summary>The lobby games, from the lobby and back.</summary>
public sealed class MiniGameScreenTests
{
    private const string StallDay = "2026-12-12";

    private static MiniGameEventModel Stall => S.PlayerModel.LiveOpsModel.GamifiedGachaEventModel!;

    [Fact]
    public void The_stall_opens_its_boxes_one_by_one_and_all_at_once()
    {
        using var game = new TestGame("World 8", today: StallDay);
        game.Press("Souvenir Stall");
        game.WaitFor<MiniGameEventView>();
        game.Press("MainButton");
        SeeRewards(game);
        Assert.Equal((24, 1, 1), (Stall.GetNumberTimesCanPlayMiniGame(), Stall.NumberActionsDone, Owned(CurrencyType.CarnivalToken)));

        game.Press("UseAll");
        SeeRewards(game);
        Assert.Equal((14, 11, 11), (Stall.GetNumberTimesCanPlayMiniGame(), Stall.MilestonesModel.Progress, Owned(CurrencyType.CarnivalToken)));

        game.Press("Prize");
        SeeRewards(game);
        Assert.Equal([5], Stall.MilestonesModel.ClaimedRewardsTarget);

        Give(CurrencyType.CarnivalToken, 49);
        UiBinder.UpdateAllBinders();
        game.Press("ClaimPrize");
        SeeRewards(game);
        Assert.Equal(0, Owned(CurrencyType.CarnivalToken));
    }

    [Fact]
    public void Tasks_pay_tickets_and_offers_sell_them()
    {
        using var game = new TestGame("World 8", today: StallDay);
        game.Press("Souvenir Stall");
        game.WaitFor<MiniGameEventView>();
        game.Press("TasksTag");
        game.Press("Claim");
        Assert.Equal(26, Stall.GetNumberTimesCanPlayMiniGame());

        game.Press("OffersTag");
        game.Press("Gems");
        game.Press("MainButton");
        SeeRewards(game);
        Assert.Equal(31, Stall.GetNumberTimesCanPlayMiniGame());
        game.Press("Store");
        game.Press("MainButton");
        SeeRewards(game);
        Assert.Equal(61, Stall.GetNumberTimesCanPlayMiniGame());
    }

    private static void SeeRewards(TestGame game)
    {
        game.WaitFor<OpenRewardsView>();
        while (S.ViewManager.IsOpen<OpenRewardsView>())
        {
            game.Press(Key.Enter);
            game.Run(0.3);
        }
        game.Run(0.5);
    }

    private static int Owned(CurrencyType currency) => S.PlayerModel.CurrencyInventory.GetAmount(currency);

    private static void Give(CurrencyType currency, int amount) =>
        S.PlayerModel.CurrencyInventory.AddItem(currency.ToString(), amount, canOverflowSoftLimit: true);
}
