using Drovane.Model.Run;

namespace Drovane.Run.Flow;

/// <summary>
/// Whatever runs the run: brings the next room, and decides what becomes of the run when the hero falls or the rooms are done.
/// </summary>
public interface ILevelLoader : IService
{
    /// <summary>Several heroes play, one after the other.</summary>
    bool IsPlayerTeam { get; }

    /// <summary>Replaces the room by the next one, or ends the run when none is left. Done when either can be seen.</summary>
    /// <param name="firstLevel">A run has just begun, so there is nothing to carry over.</param>
    Task GoToNextLevel(bool firstLevel);

    /// <summary>The room's objective is met. Before the hero may leave.</summary>
    void LevelCompleted();

    /// <summary>Leaves the run for the menu.</summary>
    void BackToMeta();

    /// <summary>The hero fell, and the room has dealt with it. Revives, offers to continue, or ends the run.</summary>
    Task OnPlayerKilled();

    /// <summary>For testers: makes that room the next one and goes there.</summary>
    Task ForceLoadLevel(string levelId);

    /// <param name="delay">Milliseconds until the end is shown.</param>
    /// <param name="isLevelComplete">The run counts as completed rather than failed.</param>
    /// <param name="killAllProjectiles">Clears all shots first.</param>
    Task ForceGameOver(int delay, bool isLevelComplete, bool killAllProjectiles);

    /// <summary>The next hero of the team is the one that the room makes next.</summary>
    void StoreNextPlayerCharacter();

    /// <summary>The same for the hero in the skin that was lent for this run.</summary>
    void ChangeSkinReceivedDuringRun();

    /// <summary>Names the present room in the player's language. Null when it has nothing to say.</summary>
    string? GetStartRoomNotificationString();

    /// <summary>Settles the run before it is left.</summary>
    void SendEndCoreGame(EndCoreGameCommand.Result runResult);
}
