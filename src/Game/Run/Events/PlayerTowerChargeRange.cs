namespace Drovane.Run.Events;

/// <summary>Where the hero has to stand to charge the tower above this object.</summary>
public sealed class PlayerTowerChargeRange : Component
{
    private PlayerTower? _playerTower;

    protected override void OnCreated() => _playerTower = GetAbove<PlayerTower>();

    protected override void OnTouchBegin(Collider other)
    {
        if (IsHero(other))
            _playerTower?.OnPlayerEnterRechargeRange();
    }

    protected override void OnTouchEnd(Collider other)
    {
        if (IsHero(other))
            _playerTower?.OnPlayerExitRechargeRange();
    }

    private static bool IsHero(Collider other) => other.Object.Tag == "Player" && other.Object.Layer == Layers.Index("Player");
}
