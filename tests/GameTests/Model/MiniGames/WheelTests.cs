/*
 * Tests the mini-game wheel: how weights grow with spins, and how a turn is paid for, settled or
 * dropped. Add writes wheel rows under the id that the constructor's event names, so both the spin
 * command and the rules find them. A turn takes two commands: the first takes a ticket, the second
 * pays the prize. Reset drops a turn in between, and SpinAll settles it together with the
 * remaining tickets.
 */
using Drovane.GameTests.Model.LiveOps;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;

namespace Drovane.GameTests.Model.MiniGames;

public sealed class WheelTests : IDisposable
{
    private const string Id = "Tombola";

    private readonly Calendar _calendar = new();

    public WheelTests() => _calendar.Model.LiveOpsModel.MiniGameEventModel = new()
    {
        MiniGameEventData = new() { Currency = CurrencyType.MiniGameWheel, MiniGameRewardsId = Id },
    };

    private MiniGameEventModel Game => _calendar.Model.LiveOpsModel.MiniGameEventModel!;

    private int Tickets => _calendar.Model.CurrencyInventory.GetAmount(CurrencyType.MiniGameWheel);

    private static MiniGameEventSpinWheelInitCommand Spin => new(Id, CurrencyType.MiniGameWheel);

    public void Dispose() => _calendar.Dispose();

    /// <summary>
    /// Only the PITY piece grows; the other stays at 10. A step "5:3" multiplies by 3 from 5 spins
    /// on, so 4 spins give 10 and 5 give 30. Broken entries such as "x" and ":" are passed over,
    /// and "3:7" still gives 70.
    /// </summary>
    [Theory]
    [InlineData("", 29, 10)]
    [InlineData("", 30, 20)]
    [InlineData("", 40, 40)]
    [InlineData("5:3", 4, 10)]
    [InlineData("5:3", 5, 30)]
    [InlineData("1:1;x;:;3:7", 3, 70)]
    public void Luck_that_is_long_in_coming_gets_likelier(string steps, int spins, int weight)
    {
        // With no steps configured, the built-in ones apply: double at 30 spins, fourfold at 40.
        if (steps != "")
            _calendar.Config("LuckyWheelPityWeightMultiplier", steps);
        Add("Soft:1", 10);
        Add("KeyGold:1", 10, "PITY");
        Assert.Equal([10, weight], Game.WheelModel.GetWeights(WheelPieces.Get(Id), spins));
    }

    [Fact]
    public void A_turn_cut_off_by_closing_the_game_pays_once_and_its_treasure_leaves_the_wheel()
    {
        // The zero weight of Soft makes the treasure certain. Once that is won, nothing with
        // weight remains.
        Add("Hard:50", 1, "once");
        Add("Soft:10", 0);
        _calendar.Give(CurrencyType.MiniGameWheel, 2);
        Calendar.Succeeds(Spin);
        Assert.Equal((1, 1000), (Tickets, _calendar.Gems));
        // Other rewards are shown before the wheel stands still.
        _calendar.Model.GachaModel.LastGachaResult = null;
        // The pending turn must survive the restart, as the collect command below pays from the
        // saved model.
        _calendar.Restart();

        Calendar.Succeeds(new MiniGameEventSpinWheelCollectCommand());
        Assert.Equal((1050, 1, 1), (_calendar.Gems, Game.NumberActionsDone, Game.MilestonesModel.Progress));
        _calendar.Refuses(new MiniGameEventSpinWheelCollectCommand());

        // Nothing is left to win, so the ticket stays.
        Assert.Equal(ModelCommandErrorType.Error, Spin.Execute());
        Assert.Equal(1, Tickets);
    }

    [Fact]
    public void A_turn_of_a_game_that_is_gone_is_forgotten()
    {
        Add("Soft:10", 1);
        _calendar.Give(CurrencyType.MiniGameWheel, 1);
        Calendar.Succeeds(Spin);
        Calendar.Succeeds(new MiniGameEventSpinWheelResetCommand());
        _calendar.Refuses(new MiniGameEventSpinWheelCollectCommand());
        // The ticket spent on the dropped turn isn't given back.
        Assert.Equal((0, 0), (_calendar.Coins, Tickets));
    }

    [Fact]
    public void All_tickets_are_turned_at_once()
    {
        Add("Soft:10", 1);
        Add("Hard:3", 1_000_000, "Once");
        _calendar.Give(CurrencyType.MiniGameWheel, 4);
        // One of them turns already.
        Calendar.Succeeds(Spin);
        var won = WheelRules.SpinAll(Game.MiniGameEventData!);
        // Four turns give the treasure once and coins three times, 3 x 10 = 30, whichever turn
        // wins the treasure.
        Assert.Equal((30, 3, 0, 4), (won.GetAmountForItemId("Soft"), won.GetAmountForItemId("Hard"), Tickets, Game.NumberActionsDone));
        Assert.Equal(1003, _calendar.Gems);
    }

    private void Add(string reward, int weight, string mark = "") => _calendar.Data.LiveEventDetails.Add(
        new() { Id = Id, Type = LiveEventModelDetails.DetailWheel, Detail = reward, Detail2 = $"{weight}", Detail3 = mark });
}
