using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;

namespace Drovane.GameTests.Screens.Modes;

internal static class ModeFixture
{
    public const int Keys = 5;

    public static void OpenEverything()
    {
        var player = S.PlayerModel;
        player.PlayerName = "Tester";
        // The follies open later than the preset's last wing.
        for (var world = 0; world <= S.GameData.GetConfig("ElementalTower.UnlocksAfterWorld", 0); world++)
            player.BlackboardModel.SetToggle($"World.Completed.{world}", true);
        foreach (var castle in S.GameData.ElementalTowers)
            player.AddItem(castle.CurrencyType.ToString(), Keys - player.CurrencyInventory.GetAmount(castle.CurrencyType), rarity: 0);
    }

    public static void PlayWithFullTeam(TestGame game)
    {
        var team = game.WaitFor<TeamSelectionView>().Context!;
        while (team.CouldBeFuller)
            game.Press("Hero");
        game.Press("MainButton");
    }

    /// <summary>Leaves whatever lies over the run, the lobby or the landing.</summary>
    public static void Dismiss(TestGame game)
    {
        if (S.ViewManager.GetLastOpenedViewOfTypeMainMenuOrPopup() is null or MainMenuView or WorldSelectionView or { IsOpening: true })
            return;

        if ((TestGame.Find("Leave") ?? TestGame.Find("GiveUp") ?? TestGame.Find("MainButton")) is { } way)
            Ui.Click((Button)way);
        else
            game.Press(Key.Enter);
    }
}
