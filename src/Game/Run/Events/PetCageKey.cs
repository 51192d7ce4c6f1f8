using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Events;

/// <summary>Rides over an enemy, and flies into a lock when that one dies.</summary>
public sealed class PetCageKey : Component
{
    private const float FlightSeconds = 0.5f;
    private const float OverTheHead = 0.7f;

    private Health? _carrier;
    private Vector2 _keyLockPosition;
    private Action? _onDetach;

    public void AttachToEnemy(DrovaneCharacter carrier, Vector2 lockPosition, Action onDetach)
    {
        _carrier = carrier.Health;
        _keyLockPosition = lockPosition;
        _onDetach = onDetach;
        var follow = Require<FollowTarget>();
        follow.Offset = new(0f, (carrier.Get<FloatingHealthBar>()?.Offset.Y ?? carrier.Controller.Size.Y / 2f) + OverTheHead);
        follow.GoWith(carrier.Object);
        _carrier?.OnDeath += OnDetachFromEnemy;
    }

    private void OnDetachFromEnemy()
    {
        _carrier?.OnDeath -= OnDetachFromEnemy;
        _carrier = null;
        Require<FollowTarget>().StopFollowing();
        Tween.Move(Object, _keyLockPosition, FlightSeconds).Ease(Ease.InCubic).Then(OnKeyInKeyKeyhole);
    }

    private void OnKeyInKeyKeyhole()
    {
        _onDetach?.Invoke();
        Object.Destroy();
    }
}
