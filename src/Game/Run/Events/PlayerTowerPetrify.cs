namespace Drovane.Run.Events;

/// <summary>A tower whose shots turn to stone.</summary>
public sealed class PlayerTowerPetrify : PlayerTower
{
    private const int RubbleKeptReady = 20;

    protected override void OnCreated()
    {
        base.OnCreated();
        S.PoolManager?.CreatePoolIfNotExists(Assets.Template("EnvVFX_BreakablewallGrayscale"), RubbleKeptReady, allowGrow: true);
    }
}
