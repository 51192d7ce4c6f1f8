namespace Drovane.Screens.Modes;

/// <summary>Celebrates a round number in the endless tower.</summary>
public sealed class TowerFloorReachedView : ViewBase<TowerFloorReachedViewModel>
{
    private const int FloorsBetween = 5;

    /// <summary>After a run there: a floor that nobody has tried yet was reached in it.</summary>
    public static void OpenIfJustReached()
    {
        if (S.PlayerModel.EndlessTowerModel is { NumberOfTriesInCurrentFloor: 0, IsLastTowerFloorCompleted: false } tower
            && (tower.TowerFloor + 1) % FloorsBetween == 0)
            S.ViewManager.Open<TowerFloorReachedView>(new TowerFloorReachedViewModel(tower.TowerFloor + 1));
    }
}

public sealed class TowerFloorReachedViewModel(int floor) : ViewModelBase
{
    public int FloorReached => floor;
}
