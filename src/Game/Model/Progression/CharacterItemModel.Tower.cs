namespace Drovane.Model.Progression;

// Who falls in the tower must rest before the next climb.
public sealed partial class CharacterItemModel
{
    public static long TowerWoundDuration => S.GameData.GetConfigDurationMilliseconds("Tower.WoundDuration", "5m");

    public void TowerWounded() => TowerHealingStartTime = ModelTimeHelpers.GetTimeNow();

    public void ResetTowerWounded() => TowerHealingStartTime = 0;

    /// <summary>Milliseconds; 0 for a hero that is well.</summary>
    public long GetTowerWoundedTimeLeft() => TowerHealingStartTime == 0 ? 0
        : Math.Clamp(TowerHealingStartTime + TowerWoundDuration - ModelTimeHelpers.GetTimeNow(), 0, TowerWoundDuration);
}
