using Drovane.GameTests.Run.Flow;
using Drovane.Run.Rooms;

namespace Drovane.GameTests.Run.Rooms;

public sealed class GuestTests
{
    // Or whoever wants a golden pig would close the game until there is one.
    [Theory]
    [InlineData(0, 10000, null)]
    [InlineData(10000, 0, "GoldenPiggy")]
    public void Whether_a_guest_comes_is_decided_once_in_each_room(int chance, int chanceLater, string? expected)
    {
        using var game = TestRun.ByHand("World_1_A1");
        var (row, place) = (S.GameData.GetRandomEncounter("GoldenPiggy")!, new Vector2(3f, 4f));
        row.Probability = chance;
        EncounterRoll.TryChooseGuest(row.Id, place, out _);

        row.Probability = chanceLater;
        Assert.True(EncounterRoll.TryChooseGuest(row.Id, place, out var guest));
        Assert.Equal(expected, guest?.Name);
    }
}
