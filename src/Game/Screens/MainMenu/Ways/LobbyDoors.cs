using Drovane.Model;
using Drovane.Model.Run;
using Drovane.Screens.Modes;

namespace Drovane.Screens.MainMenu;

/// <summary>The ways to the modes: two doors on either side of the hero, and the picture of the wing.</summary>
public static class LobbyDoors
{
    public static IReadOnlyList<LobbyWay> Left { get; } =
    [
        new("Trials", "Glyphs/Scroll")
        {
            Sheet = static () => DustSheetText.AtLevel("Trials", "MainMenu.Locked.Trials{Level}"),
            Feature = "Trials",
            Open = static () => WorldSelectionView.Open(WorldSelectionViewModel.TabTrialIndex),
            NeedsServer = true,
            Dot = static () => S.PlayerModel.TrialsModel.ShowUnclaimedRewardsNotification(),
            News = static () => S.PlayerModel.TrialsModel.ShowNewTrialsNotification(),
        },
        new("Arena", "Glyphs/Mallet")
        {
            Sheet = static () => DustSheetText.AtLevel("ArenaPvP", "MainMenu.Locked.ArenaPvP{Level}"),
            Feature = "ArenaPvP",
            Open = static () => OpenArenaAsync().WrapErrors(),
            Palette = "doorLawn",
            NeedsServer = true,
            Dot = static () => S.PlayerModel.ArenaPvPModel.IsArenaDailyActionAvailable(),
        },
    ];

    public static IReadOnlyList<LobbyWay> Right { get; } =
    [
        new("Tower", "Glyphs/Stack")
        {
            Sheet = static () => DustSheetText.AfterWorld(TowerWorld, "MainMenu.TowerButton.LockedTooltip{World}"),
            Feature = "EoC",
            Open = static () => WorldSelectionView.Open(WorldSelectionViewModel.TabEndlessTowerIndex),
            When = static () => !S.PlayerModel.IsTowerLocked(),
            Palette = "doorBrick",
            NeedsServer = true,
            Dot = static () => S.PlayerModel.EndlessTowerModel.IsTowerDailyActionAvailable(),
        },
        new("Castles", "Glyphs/Turret")
        {
            Sheet = static () => DustSheetText.AfterWorld(ElementalTowersModel.WorldBeforeCastles,
                "MainMenu.ElementalTowerButton.LockedTooltip"),
            Feature = "ElementalTowers",
            Open = static () => WorldSelectionView.Open(WorldSelectionViewModel.TabElementalTowerIndex),
            When = static () => S.PlayerModel.ElementalTowersModel.AreElementalCastlesUnlocked(),
            Palette = "doorBlue",
            News = static () => S.PlayerModel.ElementalTowersModel.ShowNewElementalKeyNotification(),
        },
    ];

    /// <summary>The picture above Play.</summary>
    public static LobbyWay Wing { get; } = new("Wing", "Glyphs/Chest")
    {
        Open = static () => WorldSelectionView.Open(),
        Dot = static () => S.PlayerModel.AchievementManagerModel.AchievementsCompleted.Exists(IsWorldAchievement),
    };

    /// <summary>A small button on that picture, while it shows the tower.</summary>
    public static LobbyWay TowerModifiers { get; } = new("Modifiers", "Glyphs/Joker")
    {
        Open = static () => S.ViewManager.Open<TowerStartedView>(new TowerStartedViewModel()),
        When = static () => S.PlayerModel.CurrentWorld == PlayerModel.TowerModeWorldId,
    };

    private static int TowerWorld => S.PlayerModel.GetWorldToCompleteToUnlockTower;

    private static async Task OpenArenaAsync()
    {
        if (await RunStart.EnsureNameAsync())
            WorldSelectionView.Open(WorldSelectionViewModel.TabArenaPvPIndex);
    }

    private static bool IsWorldAchievement(string id) =>
        S.PlayerModel.AchievementManagerModel.GetAchievementData(id)?.Type.StartsWith("World", StringComparison.Ordinal) == true;
}
