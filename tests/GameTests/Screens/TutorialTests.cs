using Drovane.Data;
using Drovane.DebugTools;
using Drovane.Model;
using Drovane.Model.Progression;
using Drovane.Model.Records;
using Drovane.Screens.Loadout;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Options;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.Tutorial;
using Drovane.Services;

namespace Drovane.GameTests.Screens;

public sealed class TutorialTests
{
    private static ITutorialManager Manager => S.TutorialManager!;

    [Fact]
    public void Every_shipped_tutorial_is_sound_and_can_be_played_to_its_end_by_enter_alone()
    {
        using var game = new TestGame("Maxed Out", prepare: () => S.PlayerModel.PlayerName = "Tess");
        foreach (var rows in S.GameData.Tutorial.GroupBy(row => row.Id))
        {
            Assert.Equal(Enumerable.Range(0, rows.Count()), rows.Select(row => row.StepNumber));
            Assert.All(rows, row => Assert.True(TutorialManager.IsAction(row.Action)));
            Assert.All(rows.SelectMany(row => (string[])[row.Param1, row.Param2, row.Param3]).Where(id => id.StartsWith("Tutorial.",
                StringComparison.Ordinal)),
                id => Assert.True(S.Localization.TextExist(id), id));

            BackToLobby(game);
            Manager.RemoveTutorialCompleted(rows.Key);
            Manager.StartTutorial(rows.Key);
            for (var presses = 0; presses < 20 && Manager.Running; presses++)
            {
                game.Run(0.7);
                var isCovered = Manager.IsShown
                    && Scenes.First<TutorialUi>() is { Arrow.Visible: true, TextBoxContainer: { Visible: true } text } ui
                    && text.Area.Meets(ui.Highlight!.Area);
                Assert.False(isCovered, $"In {rows.Key} a text covers the button it speaks of");
                if (Manager.IsShown || S.ViewManager.IsOpen<NotificationView>())
                    game.Press(Key.Enter);
            }
            Assert.True(Tutorials.IsCompleted(rows.Key), rows.Key);
        }
    }

    [Fact]
    public void Who_hurries_on_to_the_next_run_is_shown_first_what_the_last_one_has_opened()
    {
        using var game = new TestGame(playsTutorials: true, prepare: () => S.PlayerModel.PlayerName = "Tess");
        game.Until(() => Manager.Running, "the first tutorial");
        var id = Manager.CurrentTutorialId;
        Manager.ForceEndTutorial();
        Manager.RemoveTutorialCompleted(id);

        var lobby = S.ViewManager.Get<MainMenuView>()!;
        lobby.Context!.InOpenSequence = true;
        lobby.OnOpenAsync().WrapErrors();
        Ui.Press(lobby.MainButton!);
        game.Until(() => Manager.Running, "the tutorial again");
        game.Run(1);

        Assert.True(Manager.Running);
        Assert.Null(S.PlayerModel.CoreGameModel);
    }

    [Fact]
    public void Level_by_level_a_new_player_is_led_to_gear_a_pet_a_renovation_and_a_skill()
    {
        using var game = new TestGame(playsTutorials: true, prepare: () => S.PlayerModel.PlayerName = "Tess");
        var player = S.PlayerModel;
        var shown = new HashSet<TutorialData>();
        // As much as the walk to the lobby brings.
        player.CurrencyInventory.AddItem(nameof(CurrencyType.Soft), 60, canOverflowSoftLimit: false);
        player.CharactersModel.LevelUpCurrencyInventoryModel.AddItem(CharactersModel.RainbowMaterial, 2, canOverflowSoftLimit: false);
        FollowAlong(game, shown);
        Assert.Equal(2, player.CharactersModel.CurrentCharacter!.Level);
        S.EnvironmentConfigurationManager.ActiveConfiguration.DebugMenu = true;
        new GiveEquipmentItemDebugCommand("ArmorBasic", rarity: 0, level: 1, equip: false).Execute();
        for (var level = 2; level <= 6; level++)
        {
            player.PlayerLevelModel.AddXp(player.PlayerLevelModel.XpNeededForNextLevel);
            player.BlackboardModel.SetToggle("CanDropEquipment", true);
            game.Open<LoadoutView>(new LoadoutViewModel(0));
            FollowAlong(game, shown);
            Assert.Equal(level >= 5, !player.SeasonalPassModel.NoActiveSeason);
        }

        game.Press("Stamp album");
        FollowAlong(game, shown);

        var begun = S.GameData.Tutorial.Where(row => row.Action is "Tap" or "Text" && Tutorials.IsCompleted(row.Id));
        Assert.Empty(begun.Except(shown).Select(row => $"{row.Id} {row.StepNumber}"));
        Assert.True(Tutorials.IsCompleted("LiveEvents") && Tutorials.IsCompleted("SeasonalPass"));
        Assert.NotEqual(0, player.EquipmentModel.GetEquippedEquipments()![1]);
        Assert.Equal("Manta", player.PetCharactersModel.SelectedPetCharacterId);
        Assert.Equal(0, player.CurrencyInventory.GetAmount(CurrencyType.Ring));
    }

    [Fact]
    public void A_tap_step_lets_only_its_button_be_pressed_and_steps_aside_for_a_popup()
    {
        using var game = Teach(("Tap", "LobbySettings", "", "Tutorial.Skip"), ("Text", "Tutorial.GoOn", "TapToContinue", ""));
        Assert.Null(TestGame.Find("MainButton"));

        NotificationViewHelpers.OpenGenericError();
        game.Press("OK");
        game.Until(() => Manager.IsShown);
        game.Press(S.MarkerDatabase!.GetMarker("LobbySettings")!.Require<Widget>());
        game.WaitFor<SettingsView>();
        game.Run(0.5);
        game.Press("GoOn");

        Assert.False(Manager.Running);
        Assert.True(Tutorials.IsCompleted("Test"));
    }

    [Fact]
    public void Enter_still_presses_the_marked_button_after_a_click_beside_it()
    {
        using var game = Teach(("Tap", "LobbySettings", "", ""));
        Ui.Selected = null;
        game.Run(0.1);
        game.Press(Key.Enter);
        game.WaitFor<SettingsView>();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_lesson_Enter_plays_again(bool isSkipped)
    {
        using var game = Teach(("Tap", "LobbyHeroes", "", ""));
        game.World.Input.Pointer = S.MarkerDatabase!.GetMarker("LobbyHeroes")!.Require<Widget>().Area.Center;
        game.Run(1);
        Assert.Null(Scenes.First<Tooltip>());
        if (!isSkipped)
        {
            game.Press(Key.Enter);
            game.WaitFor<LoadoutView>();
        }
        game.Press(Key.Escape);
        game.WaitUntilClosed<LoadoutView>();
        Assert.False(Manager.Running);
        Assert.Equal(S.ViewManager.Get<MainMenuView>()!.MainButton, Ui.Selected);
    }

    [Theory]
    [InlineData(Key.D)]
    [InlineData(Key.Space)]
    public void Trying_a_key_that_the_first_screen_shows_begins_the_walk(Key key)
    {
        using var game = new TestGame("World 8");
        game.Open<ControlsView>(new ControlsViewModel());
        game.Press(key);
        game.Until(() => !S.ViewManager.IsOpen<ControlsView>());
    }

    [Fact]
    public void A_button_that_a_text_frames_can_be_pressed_at_once()
    {
        using var game = Teach(("Text", "Tutorial.GoOn", "TapToContinue", "LobbySettings"));
        game.Press(S.MarkerDatabase!.GetMarker("LobbySettings")!.Require<Widget>());
        game.WaitFor<SettingsView>();

        Assert.False(Manager.Running);
    }

    [Fact]
    public void Escape_skips_the_tutorial_and_does_nothing_else()
    {
        using var game = Teach(("Tap", "LobbySettings", "", ""), ("Wait", "100", "", ""));
        game.Press(Key.Escape);
        game.Run(0.5);

        Assert.True(Tutorials.IsCompleted("Test"));
        Assert.True(MainMenuView.IsMainMenuOnTop);
    }

    [Theory]
    [InlineData("Missing", 1)]
    [InlineData("LobbySettings", 0)]
    public void A_target_that_is_missing_or_disappears_ends_the_tutorial(string marker, int errors)
    {
        using var game = Teach(("Tap", marker, "", ""), ("Wait", "100", "", ""));
        S.MarkerDatabase!.GetMarker(marker)?.Active = false;
        game.Run(1.5);

        Assert.False(Manager.Running);
        Assert.Equal(errors, game.TakeErrors().Count);
    }

    [Fact]
    public void After_a_restart_it_goes_on_behind_its_save_and_the_gift_is_not_given_again()
    {
        using var game = new TestGame("World 8");
        BackToLobby(game);
        var coins = S.PlayerModel.CurrencyInventory.GetAmount(Drovane.Model.CurrencyType.Soft);
        Manager.RemoveTutorialCompleted("Upgrades");
        Manager.StartTutorial("Upgrades");
        game.WaitFor<NotificationView>();
        // The tooltip of the gift then lies over the button.
        game.World.Input.Pointer = S.ViewManager.Get<NotificationView>()!.Object.GetBelow<RewardCell>()!.Area.Center;
        game.Run(1);
        game.Press(Key.Enter);
        game.Until(() => Manager.IsShown);
        game.Restart();
        game.Until(() => Manager.Running);

        Assert.Equal(2, ((TutorialManager)Manager).CurrentTutorialAction!.TutorialStep.StepNumber);
        Assert.Equal(coins + 100, S.PlayerModel.CurrencyInventory.GetAmount(Drovane.Model.CurrencyType.Soft));
    }

    [Fact]
    public void The_wanderer_gets_through_all_that_are_due_at_once()
    {
        using var game = new TestGame("World 8", playsTutorials: true, prepare: () =>
            S.GameData.Tutorial.ForEach(row => S.TutorialManager!.RemoveTutorialCompleted(row.Id)));
        game.Wander(seconds: 240);

        Assert.True(Tutorials.IsCompleted("Upgrades") && Tutorials.IsCompleted("Equipment"));
    }

    // Does as told, leaves every other screen, and notes the steps whose target was there.
    private static void FollowAlong(TestGame game, HashSet<TutorialData> shown)
    {
        for (int quiet = 0, presses = 0; quiet < 8; quiet++)
        {
            game.Run(0.7);
            if (Manager.IsShown && ((TutorialManager)Manager).CurrentTutorialAction!.TutorialStep is var step
                && (step.Action == "Tap" || step.Param3 == "" || S.MarkerDatabase!.GetMarker(step.Param3) is not null))
                shown.Add(step);
            if (Manager.IsShown || S.ViewManager.IsOpen<NotificationView>())
                game.Press(Key.Enter);
            else if (!Manager.Running && !MainMenuView.IsMainMenuOnTop)
                game.Press(Key.Escape);
            else
                continue;
            quiet = 0;
            Assert.True(++presses < 60, S.ViewManager.GetTopView()?.ViewName);
        }
    }

    private static void BackToLobby(TestGame game)
    {
        for (var quietSeconds = 0; quietSeconds < 2; quietSeconds++)
        {
            game.Run(1);
            if (MainMenuView.IsMainMenuOnTop)
                continue;

            S.ViewManager.GetTopView()!.ForceClose();
            quietSeconds = -1;
        }
    }

    private static TestGame Teach(params (string Action, string First, string Second, string Third)[] steps)
    {
        var game = new TestGame();
        BackToLobby(game);
        S.GameData.Tutorial.AddRange(steps.Select((step, number) => new TutorialData
        {
            Id = "Test", StepNumber = number, Action = step.Action, Param1 = step.First, Param2 = step.Second, Param3 = step.Third,
        }));
        Manager.StartTutorial("Test");
        game.Run(0.5);
        return game;
    }
}
