using Drovane.Model;
using Drovane.Screens.Buying;
using Drovane.Screens.Catalogue;
using Drovane.Screens.Run;

namespace Drovane.GameTests.Screens;

/// <summary>Whole screens in the whole game, steered by keys and pointer.</summary>
public sealed class RealScreenTests
{
    [Fact]
    public void The_catalogue_is_read_by_keys_alone()
    {
        using var game = new TestGame("World 8");
        game.Press(Key.Down);
        var view = game.Open<CatalogueView>(new CatalogueViewModel());
        var first = view.Context!.Selected!;

        game.Press(Key.Down, Key.Down, Key.Enter);
        Assert.NotEqual(first, view.Context.Selected);
        Assert.Contains(view.Context.Selected!.Name, TestGame.Texts);

        game.Press(Key.Escape);
        game.WaitUntilClosed<CatalogueView>();
    }

    [Theory]
    [InlineData(500, Key.Right, true)]
    [InlineData(500, Key.None, false)]      // a press too many pays nothing
    [InlineData(0, Key.None, false)]
    public void A_fallen_hero_gets_up_again_for_gems(int gems, Key way, bool isContinued)
    {
        using var game = new TestGame("World 8", prepare: () => SetGems(gems));
        game.Press(Key.Down);
        var answer = ContinueGameView.OfferAsync();
        game.WaitFor<ContinueGameView>();
        // The fight's last presses are no answer.
        game.Press(Key.Enter, Key.Escape, Key.Right, Key.Enter);
        game.Run(1);
        Assert.False(answer.IsCompleted);

        game.Press(way, Key.Enter);
        game.Run(1);
        Assert.True(answer.IsCompleted);
        Assert.Equal(isContinued, game.World.Await(answer, seconds: 8));
        Assert.Equal(isContinued, S.PlayerModel.CurrencyInventory.HardAmount < gems);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_comes_from_the_mouse_sees_the_price_in_a_question_marked_before_Enter_pays_it(bool clicksBeside)
    {
        using var game = new TestGame("World 8");
        var paid = 0;
        var purchase = new ConfirmPurchaseViewModel();
        purchase.SetPrice(CurrencyType.Soft, 10);
        var question = S.ViewManager.Open<ConfirmPurchaseView>(purchase)!;
        question.SetCallback(() => paid++);
        game.World.Input.Pointer += new Vector2(20f);
        game.Run(1);
        if (clicksBeside)
            game.World.Input.Click(new(40f));
        game.Run(1);

        game.Press(Key.Enter);
        game.Run(1);
        Assert.Equal((0, question.MainButton), (paid, Ui.Selected));

        game.Press(Key.Enter);
        game.Run(1);
        Assert.Equal(1, paid);
    }

    [Fact]
    public void Enter_after_a_click_beside_a_question_gives_the_safe_answer()
    {
        using var game = new TestGame("World 8");
        var answer = "";
        ConfirmationViewHelpers.OpenNotTranslated("Lose it?", "", "Yes", "No", () => answer = "yes", () => answer = "no", startsOnNo: true);
        game.Run(1);
        game.World.Input.Click(new(40f));
        game.Run(1);
        game.Press(Key.Enter);
        game.Run(1);
        Assert.Equal("no", answer);
    }

    [Fact]
    public void Rewards_in_the_air_land_before_a_message_stands_below_them()
    {
        using var game = new TestGame("World 8");
        S.FlyToUiManager!.FlyCurrencyToHud(new Vector2(500f), nameof(CurrencyType.Soft), 10);
        game.Run(0.6);
        Assert.True(S.FlyToUiManager.IsFlying);

        NotificationViewHelpers.OpenGenericError("Error.Network");
        Assert.False(S.FlyToUiManager.IsFlying);
    }

    [Fact]
    public void A_message_is_told_once_and_its_answer_counts_once()
    {
        using var game = new TestGame("World 8");
        var answers = 0;
        var popup = NotificationViewHelpers.OpenGenericError("Error.Network", () => answers++)!;
        game.Press("OK");
        game.Press(Key.MouseLeft);
        game.Run(0.5);
        Assert.Equal((1, false), (answers, popup.IsOpen));
    }

    [Fact]
    public void The_player_is_found_again_on_the_next_day()
    {
        using var game = new TestGame("World 8", today: "2027-03-01 23:00");
        SetGems(4321);
        S.PlayerModelManager.Save();
        game.Restart(after: TimeSpan.FromHours(2));
        Assert.Equal(4321, S.PlayerModel.CurrencyInventory.HardAmount);
        Assert.Equal(new DateTime(2027, 3, 2), ModelTimeHelpers.GetUniversalDateTime().Date);
    }

    private static void SetGems(int gems) => S.PlayerModel.CurrencyInventory.GetOrCreate(nameof(CurrencyType.Hard)).Set(gems);
}
