/*
 * Checks the bingo card of a mini game event: which cells form a line, what cells and lines pay,
 * and when a ticket is spent. Tests either claim cells on the card directly, which costs nothing,
 * or go through BingoHelper.PlayAll and the pull command, which use tickets. A claimed cell may
 * complete lines; these are armed first and paid afterwards by ClaimArmedLines. The prize rows
 * that the constructor adds are what the amounts in the tests are reckoned from.
 */
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.MiniGames;

namespace Drovane.GameTests.Model;

public sealed class BingoTests : IDisposable
{
    private readonly TestPlayer _player = new();

    public BingoTests()
    {
        _player.Add<IModelCommandManager>(new ModelCommandManagerOffline());
        Event.MiniGameEventData = new MiniGameEventData { Id = 7, Currency = CurrencyType.BingoTicket, MiniGame = MiniGameType.Bingo,
            MiniGameRewardsId = "Card" };
        // Index 0 is the prize of a full line and a higher index that of a single cell; the sums
        // below rest on Hard:5 and Soft:10.
        AddPrize(index: 1, weight: 1, "Soft:10");
        AddPrize(index: 0, weight: 1, "Hard:5");
        Card.EnsureInitialized(7, "Card");
    }

    private MiniGameEventModel Event => _player.Model.LiveOpsModel.MiniGameEventModel!;

    private MiniGameEventBingoModel Card => Event.BingoModel;

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData(1, new[] { 4, 5, 6, 7 })]
    [InlineData(6, new[] { 2, 6, 10, 14 })]
    [InlineData(8, new[] { 0, 5, 10, 15 })]
    [InlineData(9, new[] { 3, 6, 9, 12 })]
    [InlineData(10, new int[0])]
    public void Lines_are_rows_then_columns_then_diagonals(int line, int[] cells) => Assert.Equal(cells, Card.GetCellsForLine(line));

    [Fact]
    public void One_cell_can_fill_three_lines_and_each_pays_once()
    {
        // These nine leave row 0, the last column and the rising diagonal one cell short, and cell
        // 3 is the one they share.
        foreach (var cell in new[] { 0, 1, 2, 7, 11, 15, 6, 9, 12 })
            Card.ClaimCell(cell);
        Assert.Empty(Card.ArmCompletedLines());

        Card.ClaimCell(3);
        Assert.Equal([0, 7, 9], Card.ArmCompletedLines());
        BingoHelper.ClaimArmedLines(Card, fast: true);

        Assert.Equal(15, Owned(CurrencyType.Hard));
        // The ten claimed cells all lie on the three paid lines, so paying them empties the card.
        Assert.Equal(Card.TotalCells, Card.UnclaimedCount);
        Assert.Empty(BingoHelper.ClaimArmedLines(Card, fast: true).Rewards);
    }

    [Fact]
    public void A_ticket_uncovers_one_cell_and_the_card_never_runs_out()
    {
        Give(60);
        // Asking for 100 plays stops at the 60 tickets. That is more than the 16 cells, so paid
        // lines have to free cells on the way. 60 × 10 gives the 600 Soft.
        BingoHelper.PlayAll(Event, 100);

        Assert.Equal((60, 0), (Event.NumberActionsDone, Owned(CurrencyType.BingoTicket)));
        Assert.Equal(600, Owned(CurrencyType.Soft));
        Assert.NotEqual(0, Owned(CurrencyType.Hard));
        Assert.Equal(ModelCommandErrorType.Error, new MiniGameEventBingoPullCommand().Execute());
    }

    [Fact]
    public void A_full_card_costs_no_ticket()
    {
        Give(1);
        for (var cell = 0; cell < Card.TotalCells; cell++)
            Card.ClaimCell(cell);
        // A ticket is in hand here, so the refusal comes from the full card and must happen before
        // payment.
        Assert.Equal(ModelCommandErrorType.Error, new MiniGameEventBingoPullCommand().Execute());
        Assert.Equal(1, Owned(CurrencyType.BingoTicket));
    }

    [Fact]
    public void A_new_cycle_has_a_new_card()
    {
        Card.ClaimCell(3);
        // The same cycle id keeps the card; another id wipes it.
        Card.EnsureInitialized(7, "Card");
        Assert.True(Card.IsClaimed(3));
        Card.EnsureInitialized(8, "Card");
        Assert.False(Card.IsClaimed(3));
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(4, 1)]
    public void Prizes_are_drawn_by_weight_or_evenly_without_any(int weight, int kinds)
    {
        _player.GameData.BingoRewardConfigDatas.Clear();
        AddPrize(index: 1, weight, "Soft:1");
        AddPrize(index: 2, weight: 0, "Soft:2");
        // With weights 4 and 0 one prize can come up; with 0 and 0 both are equally likely, and 60
        // draws miss one of them with a chance of 1 in 2^59. No row has index 0, hence no major
        // prize.
        Assert.Equal(kinds, Enumerable.Range(0, 60).Select(static _ => BingoHelper.GetRandomMinorReward("Card")).Distinct().Count());
        Assert.Null(BingoHelper.GetRandomMajorReward("Card"));
    }

    private int Owned(CurrencyType currency) => _player.Model.CurrencyInventory.GetAmount(currency);

    private void Give(int tickets) => _player.Model.AddItem(nameof(CurrencyType.BingoTicket), tickets, -1);

    private void AddPrize(int index, int weight, string reward) => _player.GameData.BingoRewardConfigDatas.Add(
        new BingoRewardConfigData { RewardsId = "Card", Index = index, Weight = weight, Reward = reward });
}
