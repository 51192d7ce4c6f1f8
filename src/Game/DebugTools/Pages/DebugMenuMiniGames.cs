/*
 * Advances and claims tasks and milestones of the two mini-game events, and changes the board
 * game's dice and energy buttons. The kind given in each attribute selects the event through
 * GetEvent, and GetTasks turns it into a list that is empty when there is no event. Progress is
 * added directly on the models, while rewards are claimed through commands, so claiming follows
 * the game's own route. Methods that change models directly finish with UiBinder.UpdateAllBinders,
 * so that the screen shows the new values.
 */
using Drovane.Model;
using Drovane.Model.MiniGames;
using static Drovane.DebugTools.DebugPage;
using static Drovane.Model.MiniGames.MiniGameEventModelType;

namespace Drovane.DebugTools;

/// <summary>Tasks, plays and milestones of the two mini-game events, and the dice of the board.</summary>
public static class DebugMenuMiniGames
{
    [DebugMenu("Progression/GamifiedGachaEvent/Fill All Tasks", GamifiedGacha)]
    [DebugMenu("Progression/MiniGameEvent/Fill All Tasks", MiniGame)]
    public static void FillAllTasks(MiniGameEventModelType kind)
    {
        // Adds just what the current tier lacks: a task at 3 of 10 gets 7. The reward is left to
        // be claimed.
        foreach (var task in GetTasks(kind))
            task.AddProgress(task.AmountMissingToCompleteTier);
        UiBinder.UpdateAllBinders();
    }

    [DebugMenu("Progression/GamifiedGachaEvent/Complete All Tasks To Max Tier & Collect", GamifiedGacha)]
    [DebugMenu("Progression/MiniGameEvent/Complete All Tasks To Max Tier & Collect", MiniGame)]
    public static void FillAllTasksToMaxTier(MiniGameEventModelType kind)
    {
        foreach (var task in GetTasks(kind))
        {
            // Rewards already waiting are claimed before any progress is added, and those of each
            // tier as soon as it is filled.
            Collect(task);
            // Ends only when the task reports its top tier, so it relies on each round of progress
            // and claiming to move the task on.
            while (!task.IsAtMaxTier)
            {
                task.AddProgress(task.AmountMissingToCompleteTier);
                Collect(task);
            }
        }
        // Claims whatever is left, and also clears the last gacha result and refreshes the screen.
        CollectAllTasks(kind);
    }

    [DebugMenu("Progression/GamifiedGachaEvent/Collect All Tasks", GamifiedGacha)]
    [DebugMenu("Progression/MiniGameEvent/Collect All Tasks", MiniGame)]
    public static void CollectAllTasks(MiniGameEventModelType kind)
    {
        GetTasks(kind).ForEach(Collect);
        // Claiming can leave a gacha result behind; it is cleared so that it does not linger as
        // the latest one.
        Player.GachaModel.LastGachaResult = null;
        UiBinder.UpdateAllBinders();
    }

    [DebugMenu("Progression/GamifiedGachaEvent/Play All Minigames", GamifiedGacha)]
    [DebugMenu("Progression/MiniGameEvent/Play All Minigames", MiniGame)]
    public static void PlayAllMinigames(MiniGameEventModelType kind)
    {
        // Both the event and its data are needed, as the data names the currency played with. If
        // either is missing, the method leaves without touching anything.
        if (GetEvent(kind) is not { MiniGameEventData: { } cycle } game)
            return;

        var tickets = Player.CurrencyInventory.Get(cycle.Currency.ToString());
        // Each ticket counts as one milestone point, so 25 tickets add 25 points. The amount must
        // be read before the purse is set to zero on the next line; a player without such a purse
        // adds 0.
        game.MilestonesModel.AddProgress(tickets?.Amount ?? 0);
        tickets?.Set(0);
        UiBinder.UpdateAllBinders();
    }

    [DebugMenu("Progression/GamifiedGachaEvent/Add Milestones points/10", GamifiedGacha, 10)]
    [DebugMenu("Progression/GamifiedGachaEvent/Add Milestones points/50", GamifiedGacha, 50)]
    [DebugMenu("Progression/GamifiedGachaEvent/Add Milestones points/100", GamifiedGacha, 100)]
    [DebugMenu("Progression/GamifiedGachaEvent/Add Milestones points/1000", GamifiedGacha, 1000)]
    [DebugMenu("Progression/MiniGameEvent/Add Milestones points/10", MiniGame, 10)]
    [DebugMenu("Progression/MiniGameEvent/Add Milestones points/50", MiniGame, 50)]
    [DebugMenu("Progression/MiniGameEvent/Add Milestones points/100", MiniGame, 100)]
    [DebugMenu("Progression/MiniGameEvent/Add Milestones points/1000", MiniGame, 1000)]
    public static void AddMilestonesPoints(MiniGameEventModelType kind, int points)
    {
        GetEvent(kind)?.MilestonesModel.AddProgress(points);
        UiBinder.UpdateAllBinders();
    }

    [DebugMenu("Progression/GamifiedGachaEvent/Collect Milestones", GamifiedGacha)]
    [DebugMenu("Progression/MiniGameEvent/Collect Milestones", MiniGame)]
    public static void CollectMilestones(MiniGameEventModelType kind)
    {
        var game = GetEvent(kind);
        // With no event or no event data the id compared is null, which no row with an id equals,
        // so the loop body is not entered. This is what lets the body use game without a check.
        foreach (var row in S.GameData.MiniGameEventMilestoneRewards.Where(row => row.Id == game?.MiniGameEventData?.MilestonesId))
            if (game!.MilestonesModel.CanClaimReward(row.Target))
                Execute(new CollectMiniGameMilestoneCommand(kind, row.Target));
        UiBinder.UpdateAllBinders();
    }

    /// <summary>
    /// The Set entry leaves the amount open and otherwise takes the same path as the Add entries.
    /// </summary>
    [DebugMenu("Progression/Board Game/Energy Spend Buttons/Set", AutoHierarchyGoUp = true)]
    [DebugMenu("Progression/Board Game/Energy Spend Buttons/Add 5", 5, AutoHierarchyGoUp = true)]
    [DebugMenu("Progression/Board Game/Energy Spend Buttons/Add 15", 15, AutoHierarchyGoUp = true)]
    [DebugMenu("Progression/Board Game/Energy Spend Buttons/Add 100", 100, AutoHierarchyGoUp = true)]
    public static void BoardGameEnergySpendSet(int energy) => ChangeBoard(board => board.AddCurrencySpendToAllItems(energy));

    [DebugMenu("Progression/Board Game/Energy Spend Buttons/Set Zero All", AutoHierarchyGoUp = true)]
    public static void BoardGameEnergySpendSetZeroAll() => ChangeBoard(static board => board.ResetAllCurrencySpendItems());

    [DebugMenu("Progression/Board Game/Energy Spend Buttons/Disable All", true, AutoHierarchyGoUp = true)]
    [DebugMenu("Progression/Board Game/Energy Spend Buttons/Enable All", false, AutoHierarchyGoUp = true)]
    public static void BoardGameEnergySpendButtonsDisableAll(bool isDisabled) =>
        ChangeBoard(board => board.CurrencySpendItems.ForEach(item => item.IsCurrencySpendDisabled = isDisabled));

    [DebugMenu("Progression/Board Game/Add Dice Rolls 10", CurrencyType.BoardGameDice, AutoHierarchyGoUp = true)]
    [DebugMenu("Progression/Board Game/Add Gold Dice Rolls 10", CurrencyType.BoardGameGoldDice, AutoHierarchyGoUp = true)]
    public static void BoardGameAddDiceRolls10(CurrencyType dice)
    {
        Player.AddItem(dice.ToString(), 10, -1);
        UiBinder.UpdateAllBinders();
    }

    /// <summary>
    /// Works through the same command as DebugMenuCurrencies.SetCurrencyValue and, unlike the entry
    /// that adds dice, does not call for a screen refresh itself.
    /// </summary>
    [DebugMenu("Progression/Board Game/Set Dice Rolls Zero", CurrencyType.BoardGameDice, AutoHierarchyGoUp = true)]
    [DebugMenu("Progression/Board Game/Set Gold Dice Rolls Zero", CurrencyType.BoardGameGoldDice, AutoHierarchyGoUp = true)]
    public static void BoardGameSetDiceRollsZero(CurrencyType dice) => Execute(new SetCurrencyDebugCommand(dice, 0));

    /// <summary>
    /// Without a board the change is skipped, but the screen is refreshed all the same. Board
    /// entries go through here so that none has to repeat the null check.
    /// </summary>
    private static void ChangeBoard(Action<BoardGameModel> change)
    {
        if (Player.BoardGameModel is { } board)
            change(board);
        UiBinder.UpdateAllBinders();
    }

    private static MiniGameEventModel? GetEvent(MiniGameEventModelType kind) => Player.LiveOpsModel.GetMiniGameEvent(kind);

    /// <summary>
    /// Returns a new list, so claiming rewards while walking it cannot disturb the walk even if the
    /// event's own collection changes. The entry keyed None is left out, and a missing event gives
    /// an empty list, which spares callers a null check.
    /// </summary>
    private static List<MiniGameEventTaskModel> GetTasks(MiniGameEventModelType kind) =>
        [.. GetEvent(kind)?.TasksModel.Tasks.Where(static task => task.Key != MiniGameEventTaskTypes.None).Select(static task => task.Value)
            ?? []];

    /// <summary>
    /// Several tiers may be waiting at once: three claimable rewards take three commands. The loop
    /// depends on each command using up one claim, since only CanClaimReward turning false ends it.
    /// </summary>
    private static void Collect(MiniGameEventTaskModel task)
    {
        while (task.CanClaimReward)
            Execute(new CollectMiniGameEventTaskCommand(task));
    }
}
