namespace Drovane.Model.Run;

// Who has no recharges left has seen enough of an event to deserve its reward. In percent.
public sealed partial class StartRoomCommand
{
    private const int NoBoost = 100;
    private const int Certain = 99999;
    private const int RoomOfLastChance = 10;

    public static int GetDropBoost(int rarity) =>
        GetDropBoost(S.PlayerModel.CoreGameModel?.CurrentRoomNumber ?? 0, attemptsOfLastChance: rarity == 1 ? 1 : 0);

    /// <summary>The same for a run that is only reckoned.</summary>
    public static int GetDropBoostForSimulatedRewards(int rarity, int roomNumber) => GetDropBoost(roomNumber, attemptsOfLastChance: 0);

    private static int GetDropBoost(int roomNumber, int attemptsOfLastChance)
    {
        if (S.PlayerModel.LiveEventsModel.PlayedLiveEventModel is not { RechargesLeft: <= 0 } played)
            return NoBoost;

        return played.AttemptsLeftNumber <= attemptsOfLastChance && roomNumber == RoomOfLastChance
            ? Certain
            : S.GameData.GetConfig("LiveEvent.RechargeDropBoost", 200);
    }
}
