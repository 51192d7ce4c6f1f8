namespace Drovane.GameTests.Run.Perks;

public sealed class PrizeTests : IDisposable
{
    private readonly PerkRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void The_minibar_pays_for_damage_until_it_is_empty()
    {
        _room.Take("Jackpot");
        var jackpot = _room.Run.JackpotModel!;
        jackpot.DamageRequiredToTrigger = 250;
        _room.AddEnemy(4f);
        _room.World.Until(() => jackpot.CurrentJackpots == 1, seconds: 5);
        Assert.True(jackpot.DamageRequiredToTrigger > 10000);
        Assert.True(_room.Room.AdditionalRewardDrops.Count > 0);
        for (var i = 2; i <= 5; i++)
        {
            jackpot.DamageRequiredToTrigger = 1;
            _room.World.Until(() => jackpot.CurrentJackpots == i, seconds: 5);
        }

        jackpot.DamageRequiredToTrigger = 1;
        _room.World.Run(3);
        Assert.Equal(5, jackpot.CurrentJackpots);
    }
}
