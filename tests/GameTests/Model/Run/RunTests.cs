using Drovane.Model.Commands;
using Drovane.Model.Run;

namespace Drovane.GameTests.Model.Run;

/// <summary>Whole runs on the model alone.</summary>
public sealed class RunTests : IDisposable
{
    private readonly PlayedRun _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(1, 0, 12)]
    [InlineData(2, 5, 12)]
    [InlineData(3, 5, 12)]
    public void A_run_goes_from_its_price_to_its_rewards(int world, int energy, int leastPerks)
    {
        var model = _game.Player.Model;
        for (var i = 0; i < world; i++)
            model.BlackboardModel.SetToggle($"World.Completed.{i}", true);
        var before = _game.Energy;
        var coins = model.CurrencyInventory.SoftAmount;
        // 0 would choose the world of the menu, which is the same here.
        Assert.Equal(ModelCommandErrorType.Ok, _game.Start(world));
        Assert.Equal(before - energy, _game.Energy);

        var rooms = _game.Player.GameData.GetRoomNumber(world);
        Assert.Equal(rooms, _game.Run.RoomList.Count);
        for (var i = 0; i < rooms; i++)
            _game.ClearRoom();
        Assert.True(_game.Run.PerksPickedInRunCount >= leastPerks, $"{_game.Run.PerksPickedInRunCount} perks");

        _game.End(EndCoreGameCommand.Result.Complete);
        Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new CollectCoreGameRewards()));
        Assert.Null(model.CoreGameModel);
        Assert.True(model.IsWorldCompleted(world));
        Assert.True(model.CurrencyInventory.SoftAmount > coins);
        Assert.True(model.PlayerLevelModel.Xp > 0);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Who_falls_may_go_on_once_and_keeps_what_was_won()
    {
        _game.Player.Model.CurrencyInventory.AddItem("Revival", 2, canOverflowSoftLimit: true);
        _game.Start(1);
        for (var i = 0; i < 5; i++)
            _game.ClearRoom();
        PlayedRun.Do(new StartRoomCommand());
        Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new ContinueCoreGameCommand()));
        Assert.Equal(ModelCommandErrorType.Error, PlayedRun.Do(new ContinueCoreGameCommand()));
        Assert.Equal(1, _game.Player.Model.CurrencyInventory.RevivalAmount);

        var won = _game.Run.CoreGameRewards!.GetAmountForItemId("Soft");
        var coins = _game.Player.Model.CurrencyInventory.SoftAmount;
        _game.End(EndCoreGameCommand.Result.Fail);
        PlayedRun.Do(new CollectCoreGameRewards());
        Assert.True(won > 0);
        Assert.True(_game.Player.Model.CurrencyInventory.SoftAmount >= coins + won);
        Assert.False(_game.Player.Model.IsWorldCompleted(1));
        Assert.Equal(1, _game.Player.Model.BlackboardModel.GetCounter("WorldFailedTries1"));
    }

    [Fact]
    public void Who_leaves_gets_nothing()
    {
        _game.Start(1);
        _game.ClearRoom();
        _game.ClearRoom();
        _game.End(EndCoreGameCommand.Result.Abandon);
        Assert.Equal(ModelCommandErrorType.Error, PlayedRun.Do(new CollectCoreGameRewards()));
        PlayedRun.Do(new RemoveCoreGameModelCommand());
        Assert.Null(_game.Player.Model.CoreGameModel);
    }

    [Fact]
    public void A_run_goes_on_after_a_restart_as_if_nothing_had_happened()
    {
        _game.Start(2);
        for (var i = 0; i < 8; i++)
            _game.ClearRoom();
        PlayedRun.Do(new StartRoomCommand());
        _game.Run.RoomToRoomState.Health = 321;
        _game.Run.CurrentPerkMachinePerks = [new("HpUp", 40), new("Ricochet", 26)];
        _game.Run.CurrentPerkMachineResults = [1, 0, 1];
        var before = _game.Run;
        var drawn = before.CurrentRoomRewards!.ToString();
        before.CurrentRoomRewards.AddReward(new("Soft", -1, 900), combineSameRewards: true);

        _game.Restart();

        var after = _game.Run;
        Assert.NotSame(before, after);
        Assert.Equal(before.RoomList, after.RoomList);
        Assert.Equal(before.Perks, after.Perks);
        Assert.Equal((before.CurrentRoomNumber, before.CurrentRoomLevel), (after.CurrentRoomNumber, after.CurrentRoomLevel));
        Assert.Equal(321, after.RoomToRoomState.Health);
        Assert.Equal(["HpUp", "Ricochet"], after.CurrentPerkMachinePerks!.Select(perk => perk.Id));
        Assert.Equal([1, 0, 1], after.CurrentPerkMachineResults);
        Assert.Equal(before.StatsCalculator!.GetHitPoints(), after.StatsCalculator!.GetHitPoints());
        Assert.Equal(before.GachaRules.Count, after.GachaRules.Count);
        Assert.Equal(before.CoreGameRewards!.ToString(), after.CoreGameRewards!.ToString());

        // The room is fought for anew, and pays the same.
        PlayedRun.Do(new StartRoomCommand());
        Assert.Equal(drawn, after.CurrentRoomRewards!.ToString());

        while (after.CurrentRoomNumber < after.RoomList.Count)
            _game.ClearRoom();
        _game.End(EndCoreGameCommand.Result.Complete);
        Assert.Equal(ModelCommandErrorType.Ok, PlayedRun.Do(new CollectCoreGameRewards()));
        Assert.Empty(_game.Errors);
    }
}
