using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Rewards;
using Drovane.Model.Run;
using Drovane.Screens.MainMenu;

namespace Drovane.Screens.Modes;

/// <summary>A world of the story, with the chests along its rooms.</summary>
public sealed class WingCard : WorldSelectionItemViewModel
{
    public WingCard(int worldId) : base(worldId)
    {
        var rows = Player.AchievementManagerModel.GetAchievementsOfType($"World{worldId}");
        Achievements = [.. rows.Select((row, i) => new AchievementCard(this, row, i == 0 ? 0 : rows[i - 1].Value))];
        if (AreAllAchievementsCollected)
            Achievements = [];

        var bonus = BonusRewardHelpers.GetBonusRewardLastWorldInfo(worldId);
        (BonusReward, BonusRewardIcon) = (bonus.Reason, AssetRepositoryConverters.GetIcon(bonus.Icon));
    }

    /// <summary>Empty once all are collected.</summary>
    public List<AchievementCard> Achievements { get; set; }

    public string? BonusReward { get; }

    public Sprite? BonusRewardIcon { get; }

    public int NumberLevels => Math.Max(0, S.GameData.GetRoomNumber(WorldId) - 1);

    public int BestRoom => Math.Min(WorldCardViewModel.BestRoom(WorldId), NumberLevels);

    public bool AreAllAchievementsCollected => Achievements.TrueForAll(static chest => chest.AchievementIsCollected);

    public override int Number => WorldId;

    public override bool IsWorldLocked => Player.IsWorldLocked(WorldId);

    public override string LockedText => Texts.Get("Popup.WorldSelection.World.Locked{World}", WorldId - 1);

    public override bool IsDone => Player.IsWorldCompleted(WorldId) && !HasDot;

    public override bool HasDot => Achievements.Exists(static chest => chest.AchievementCanCollect);

    /// <summary>Opens its next chest.</summary>
    public CardAction ClaimAction => CardAction.Leading("Button.Claim",
        () => Achievements.Find(static chest => chest.AchievementCanCollect)?.OnClick());

    protected override CardAction OpenAction => new("Button.Play", OnPlayPressed)
    {
        Currency = CurrencyType.Energy,
        Price = StartCoreGameCommand.GetEnergyToStart(WorldId),
        Succeeded = () => MainMenuView.OnGameCoreStart(WorldId, StartCoreGameCommand.GetEnergyToStart(WorldId)),
    };

    protected override void Enter()
    {
        S.ModelCommandManager.Execute(new SelectWorldCommand(WorldId));
        Screen?.View?.Close(closedWithCloseButton: false);
    }

    private async Task<ModelCommandErrorType> OnPlayPressed()
    {
        if (!await RunStart.PrepareAsync(WorldId))
            return ModelCommandErrorType.Error;

        // The lobby tells of the next world only when its own was completed.
        S.ModelCommandManager.Execute(new SelectWorldCommand(WorldId));
        return S.ModelCommandManager.Execute(new StartCoreGameCommand(WorldId));
    }
}
