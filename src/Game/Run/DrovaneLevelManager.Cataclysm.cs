using Drovane.Run.Hazards;

namespace Drovane.Run;

// The cataclysm, which makes rooms high up in the endless tower harder.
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
