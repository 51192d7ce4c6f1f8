namespace Drovane.Services;

/// <summary>What the guild's commands and screens do about the server's notifications.</summary>
public interface IGuildNews : IService
{
    /// <summary>A request was accepted: loads that guild, publishes the player's heroes in it and makes it his.</summary>
    Task JoinAsync();

    /// <summary>The player was kicked.</summary>
    void Leave();

    void ReceiveGift(string giftId, string giftType, long endTime);

    /// <summary>Hands out a season's result; the rank is -1 for none. False when it must wait for a better moment.</summary>
    Task<bool> CollectSeasonAsync(int rank, int score, int expiry);

    void CloseAllGuildViews();

    void OpenMainGuildScreen();
}
