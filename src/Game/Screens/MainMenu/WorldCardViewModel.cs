using Drovane.Model;

namespace Drovane.Screens.MainMenu;

/// <summary>The world that Play leads to, and how far the player has come in it.</summary>
public sealed class WorldCardViewModel
{
    /// <summary>The message with the best room before the last run. The card shows that one until the new one is celebrated.</summary>
    public const string OldScore = "OldScore";

    /// <summary>The same for the floor of the endless tower.</summary>
    public const string OldScoreFloor = "OldScoreFloor";

    public LobbyWayViewModel Way { get; } = new(LobbyDoors.Wing);

    public LobbyWayViewModel Modifiers { get; } = new(LobbyDoors.TowerModifiers);

    public int World { get; private set; }

    public bool HasNumber => World is > 0 and < PlayerModel.TowerModeWorldId;

    /// <summary>Without the number, which has a place of its own.</summary>
    public string Name => WorldsConverter.GetWorldNameNoDigits(World);

    public WingPicture Picture { get; private set; } = WingPicture.Of(1);

    public string TopRoomString { get; private set; } = "";

    /// <summary>The way from the last prize of this world to the next.</summary>
    public float CurrentAchievementProgress { get; private set; }

    public bool ShowWorldAchievementProgress { get; private set; }

    /// <summary>Nothing is left to win there.</summary>
    public bool IsDone => !ShowWorldAchievementProgress && S.PlayerModel.IsWorldCompleted(World);

    public bool CanCollectWorldRewards { get; private set; }

    public int Revivals => S.PlayerModel.CurrencyInventory.GetAmount(CurrencyType.Revival);

    /// <summary>The room in which a run begins is not counted.</summary>
    public static int BestRoom(int world) => Math.Max(S.PlayerModel.GetWorldCompletedLevels(world) - 1, 0);

    public void Update(bool inOpenSequence)
    {
        Way.Update();
        Modifiers.Update();
        World = S.PlayerModel.CurrentWorld;
        Picture = WingPicture.Of(World);
        CanCollectWorldRewards = !inOpenSequence && Way.HasDot;

        var rooms = S.GameData.GetRoomNumber(World);
        var isOld = S.MessagesService.HasMessage(OldScore);
        var best = isOld ? S.MessagesService.GetMessage(OldScore, 0) : BestRoom(World);
        TopRoomString = !isOld && best >= rooms
            ? Texts.Get("Popup.MainMenu.TopRoom.Completed")
            : Texts.Get("Popup.MainMenu.TopRoom{Top}{NumberRooms}", best, Math.Max(rooms - 1, 0));
        UpdateAchievement(best, rooms, isOld);
    }

    public void OnClick() => Way.OnClick();

    public void OnCoreGameModifiersClick() => Modifiers.OnClick();

    private void UpdateAchievement(int best, int rooms, bool isOld)
    {
        var achievements = S.PlayerModel.AchievementManagerModel;
        var next = achievements.GetNextAchievementToBeCompleted($"World{World}");
        var from = achievements.GetLastAchievementCompleted($"World{World}")?.Value ?? 0;
        ShowWorldAchievementProgress = isOld || next is not null;
        CurrentAchievementProgress = rooms == 0 ? 0f
            : next is not null && next.Value > from ? Math.Clamp((float)(best - from) / (next.Value - from), 0f, 1f)
            : Math.Min(1f, (float)best / Math.Max(rooms - 1, 1));
    }
}
