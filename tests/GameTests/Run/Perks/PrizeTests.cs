namespace Drovane.GameTests.Run.Perks;

public sealed class PrizeTests : IDisposable
{
    private readonly PerkRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void The_minibar_pays_for_lucky_hits_until_it_is_empty()
    {
        _room.Take("Jackpot");
        var jackpot = _room.Run.JackpotModel!;
        _room.State.JackpotBaseChance = 0;
        _room.AddEnemy(4f);
        _room.World.Run(3);
        Assert.Equal(0, jackpot.CurrentJackpots);

        _room.State.JackpotBaseChance = 10000;
        _room.World.Run(15);
        Assert.NotEmpty(_room.Room.AdditionalRewardDrops);
        Assert.Equal(5, jackpot.CurrentJackpots);
    }

    // Some events have a single room.
    [Fact]
    public void The_first_lucky_hit_of_a_run_already_shakes_out_coins()
    {
        _room.Take("CashingIn");
        Assert.NotEmpty(_room.State.CollectCashIn());
    }
}
