using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Run;
using Drovane.Services;

namespace Drovane.Run.Flow;

// A run needs its rooms on this machine.
public static partial class DrovaneNextStateHelper
{
    /// <summary>The player is in the menu, and not on the way out of it.</summary>
    public static bool IsMainMenuIdle => S.GameStateManager is null or { CurrentState.StartsRuns: true, IsTransitioning: false };

    /// <summary>Before a start command: true when a run of that world may begin now.</summary>
    public static async Task<bool> EnsureBundleDownloaded(int worldId)
    {
        var levels = GetLevelsOfWorld(worldId);
        if (levels.Count == 0)
        {
            Log.Error("No worlds found for world ID " + worldId);
            return false;
        }
        if (!IsMainMenuIdle)
            return false;

        Ui.InputOn = false;
        try
        {
            return await EnsureBundleDownloaded(levels, refundOnCancel: false, energyToRefund: 0) && IsMainMenuIdle;
        }
        finally
        {
            Ui.InputOn = true;
        }
    }

    /// <summary>True when these rooms are on this machine.</summary>
    public static async Task<bool> EnsureBundleDownloaded(IReadOnlyList<LevelData> levels, bool refundOnCancel, int energyToRefund)
    {
        var isThere = await AssetDownload.EnsureAsync([.. levels.Select(static level => level.AssetAddress).Distinct()]);
        if (!isThere && refundOnCancel)
            S.ModelCommandManager.Execute(new RefundRunCurrenciesCommand(energyToRefund, refundContinue: false, CurrencyType.None, 0));
        return isThere;
    }

    private static List<LevelData> GetLevelsOfWorld(int worldId)
    {
        var data = S.GameData;
        var liveEvent = data.GetLiveEventForWorldId(worldId);
        if (liveEvent is not null && GauntletHelpers.IsGauntletEvent(liveEvent))
            return GauntletHelpers.GatherAllPossibleLevels(liveEvent);

        var isTower = worldId == PlayerModel.TowerModeWorldId || liveEvent is { Endless: true } or { TowerRoomBuckets: true };
        return
        [
            .. data.RoomConfigurations.Where(room => room.WorldId == worldId).SelectMany(room =>
                worldId == PlayerModel.SpeedRunWorldId && liveEvent is not null
                    ? data.GetLevelsInSpeedRunBucket(liveEvent.SpeedRunWorldId, room.LevelBucket)
                    : isTower ? data.GetLevelsInTowerBucket(room.LevelBucket) : data.GetLevelsInBucket(worldId, room.LevelBucket)),
        ];
    }
}
