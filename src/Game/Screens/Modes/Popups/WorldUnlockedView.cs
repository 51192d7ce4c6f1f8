using Drovane.Model;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Run;

namespace Drovane.Screens.Modes;

/// <summary>A world has opened, and the perks that come with it.</summary>
public sealed class WorldUnlockedView : ViewBase<WorldUnlockedViewModel>;

public sealed class WorldUnlockedViewModel(int worldId, bool newCycle = false) : ViewModelBase
{
    private const int MostLargePerks = 4;
    private const int MostNamedPerks = 10;

    public int WorldId => worldId;

    public string Title => Texts.Get(worldId != PlayerModel.TowerModeWorldId ? "Popup.NewWorldUnlocked.Title"
        : newCycle ? "League.NewCycle"
        : "Popup.NewWorldUnlocked.Tower.Title");

    public string Name => WorldsConverter.GetWorldNameNoDigits(worldId);

    public string Description => Texts.Find($"Worlds.{worldId}.Description") ?? "";

    public int Number => worldId < PlayerModel.TowerModeWorldId ? worldId : 0;

    public WingPicture Picture { get; } = WingPicture.Of(worldId);

    public List<PerkItemViewModel> UnlockedPerkItemViewModels { get; } =
        [.. S.GameData.Perks.Where(row => row.UnlockedAtWorld == worldId).Select(static row => new PerkItemViewModel(row.Id))];

    /// <summary>The rules of the round that runs in the tower.</summary>
    public List<CoreGameModifierViewModel> CoreGameModifierViewModels { get; } =
        worldId == PlayerModel.TowerModeWorldId ? new TowerStartedViewModel().CoreGameModifierViewModels : [];

    public bool HasFewPerks => UnlockedPerkItemViewModels.Count <= MostLargePerks;

    /// <summary>They still have their names, in smaller rows.</summary>
    public bool HasSomePerks => !HasFewPerks && !HasManyPerks;

    /// <summary>Pictures alone, so that two rows hold them.</summary>
    public bool HasManyPerks => UnlockedPerkItemViewModels.Count > MostNamedPerks;
}
