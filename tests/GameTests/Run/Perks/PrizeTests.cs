using Drovane.Model.Run;
using Drovane.Run.Combat;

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

    [Theory]
    [InlineData(DrovaneCharacterContextType.Player, 100, 6)]
    [InlineData(DrovaneCharacterContextType.EnemyPlayer, 0, 0)]
    public void Nobody_is_paid_for_what_a_rival_picks(DrovaneCharacterContextType role, int coins, int spins)
    {
        _room.Hero.Role = role;
        _room.Apply("Croesus", 100, 1500);
        _room.Apply("Clairvoyance", 6);
        Assert.Equal((coins, spins), (_room.Run.CoreGameRewards!.GetAmountForItemId("Soft"), _room.Run.FreeRollsAvailableCount));
    }

    // Some events have a single room.
    [Fact]
    public void The_first_lucky_hit_of_a_run_already_shakes_out_coins()
    {
        _room.Take("CashingIn");
        Assert.NotEmpty(_room.State.CollectCashIn());
    }

    [Fact]
    public void Coins_for_lost_health_outlive_a_restart_in_the_room()
    {
        _room.Run.CurrentRoomNumber = 1;
        S.ModelCommandManager.Execute(new StartRoomCommand());
        _room.Take("MidasBlood");
        var before = CountCoins();
        _room.HurtHero(_room.AddEnemy(4f));
        var after = CountCoins();
        Assert.True(after > before);

        S.ModelCommandManager.Execute(new StartRoomCommand());
        Assert.Equal(after, CountCoins());

        int CountCoins() => _room.Run.CurrentRoomRewards!.GetAmountForItemId("Soft");
    }

    [Fact]
    public void Coins_for_health_lost_after_the_fight_count_too()
    {
        _room.Run.CurrentRoomNumber = 1;
        S.ModelCommandManager.Execute(new StartRoomCommand());
        _room.Take("MidasBlood");
        _room.Run.CoreGameRewards!.AddReward(new("Soft", -1, 100), combineSameRewards: true);
        S.ModelCommandManager.Execute(new CompleteRoomCommand());
        var before = CountCoins();

        _room.HurtHero(_room.AddEnemy(4f));

        Assert.True(CountCoins() > before);

        int CountCoins() => _room.Run.CoreGameRewards.GetAmountForItemId("Soft");
    }
}
