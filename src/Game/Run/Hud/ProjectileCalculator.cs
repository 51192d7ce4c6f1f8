using Drovane.Run.Weapons;

namespace Drovane.Run.Hud;

/// <summary>Keeps the most shots that were in the air, and how many there were at the worst frame rate.</summary>
public sealed class ProjectileCalculator : Component
{
    private FpsCalculator _fps = null!;
    private (int Player, int Enemy, int Fps) _atPeak;
    private (int Player, int Enemy, int Fps) _atMinFps;

    public int PlayerProjectiles { get; private set; }

    public int EnemyProjectiles { get; private set; }

    public int CurrentLiveProjectiles => PlayerProjectiles + EnemyProjectiles;

    public int MaxLiveProjectiles => _atPeak.Player + _atPeak.Enemy;

    /// <summary>Begins anew, with each room.</summary>
    public void Init() => (_atPeak, _atMinFps) = (default, (0, 0, int.MaxValue));

    public void LogPrintProjectileStatistics() =>
        S.Log.Info($"ProjectileCalculator Stats: MaxLiveProjectiles={MaxLiveProjectiles} at FPS Count={_atPeak.Fps} \n"
            + $" PlayerPeakProjectiles={_atPeak.Player}\n EnemyPeakProjectiles={_atPeak.Enemy}\n MinFPS={_atMinFps.Fps}\n"
            + $" PlayerProjectilesAtMinFPS={_atMinFps.Player}\n EnemyProjectilesAtMinFPS={_atMinFps.Enemy}");

    protected override void OnCreated()
    {
        _fps = Require<FpsCalculator>();
        Init();
    }

    protected override void OnUpdate(float seconds)
    {
        PlayerProjectiles = DrovaneProjectile.GetAmountOfLivePlayerProjectiles();
        EnemyProjectiles = DrovaneProjectile.GetAmountOfLiveProjectiles() - PlayerProjectiles;
        var now = (PlayerProjectiles, EnemyProjectiles, _fps.CurrentFps);
        if (CurrentLiveProjectiles > MaxLiveProjectiles)
            _atPeak = now;
        if (now.CurrentFps > 0 && now.CurrentFps < _atMinFps.Fps)
            _atMinFps = now;
    }
}
