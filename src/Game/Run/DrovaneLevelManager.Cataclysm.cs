using Drovane.Run.Hazards;

namespace Drovane.Run;

// High up in the tower nothing stays where it is.
public partial class DrovaneLevelManager
{
    private TowerLevelCataclysm? _cataclysm;

    /// <summary>The tower shakes, and things fall.</summary>
    public void SpawnTowerCataclysm()
    {
        _cataclysm ??= Assets.Template(nameof(TowerLevelCataclysm))?.Copy(Object.Parent).Get<TowerLevelCataclysm>();
        _cataclysm?.SpawnCataclysmObjects();
        (CameraController as DrovaneCameraController)?.CataclysmShake();
    }
}
