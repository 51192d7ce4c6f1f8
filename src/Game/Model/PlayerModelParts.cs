using Drovane.Model.Rewards;

namespace Drovane.Model;

// What the parts of the player model can be told. Each implements what concerns it.

/// <summary>Has state that achievements can measure.</summary>
public interface IBlackboardStatistics
{
    /// <summary>Writes what it measures into the player's blackboard.</summary>
    void UpdateBlackboardStats();
}

/// <summary>Follows the game data: takes up what is new in it when a session starts.</summary>
public interface ISessionPart
{
    void StartSession();
}

/// <summary>Follows the calendar: opens and closes what the date, the server's clock and the player's progress say.</summary>
public interface ICalendarPart
{
    void Refresh();
}

/// <summary>Counts what the player is given, whoever keeps it.</summary>
public interface IRewardListener
{
    void RewardAdded(RewardItemModel rewardItemModel) { }

    void RewardsAdded(RewardListModel rewardListModel, string? action) { }

    void CurrencyAdded(CurrencyType currencyType) { }
}

/// <summary>Depends on what the player has: is told of new heroes, levels and other things that shops may ask for.</summary>
public interface IProgressListener
{
    void ProgressMade();
}
