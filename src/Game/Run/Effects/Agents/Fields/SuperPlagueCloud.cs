using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Makes a cloud stop so many hostile shots. With the last one it is gone.</summary>
public sealed class SuperPlagueCloud : Component
{
    private DrovaneCharacter? _owner;
    private int _left;

    /// <summary>With 0 the cloud lets everything through.</summary>
    public void Initialize(DrovaneCharacter owner, int bulletsBlocked)
    {
        (_owner, _left) = (owner, bulletsBlocked);
        Sides.Join(Object, owner);
    }

    protected override void OnTouchBegin(Collider other)
    {
        if (_left < 1 || !Sides.IsHostileShot(other, _owner))
            return;

        other.Object.Get<Health>()?.Kill();
        if (--_left < 1)
            Object.Active = false;
    }
}
