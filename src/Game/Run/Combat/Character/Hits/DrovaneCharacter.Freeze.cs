using Drovane.Kit;

namespace Drovane.Run.Combat;

// Freezing: it holds still as it is, its weapon included.
public partial class DrovaneCharacter
{
    private readonly List<Component> _frozenParts = [];
    private bool _isWeaponFrozen;

    public override void Freeze()
    {
        base.Freeze();
        FreezeModel(Condition.Current == CharacterCondition.Frozen);
    }

    public override void UnFreeze()
    {
        base.UnFreeze();
        FreezeModel(false);
    }

    /// <summary>Its weapon no longer turns and moves, until it is thawed.</summary>
    public void FreezeWeapon(bool isFrozen)
    {
        if (_isWeaponFrozen == isFrozen)
            return;

        _isWeaponFrozen = isFrozen;
        if (!isFrozen)
        {
            foreach (var part in _frozenParts)
                if (part.Exists())
                    part.Enabled = true;
            _frozenParts.Clear();
            return;
        }

        if (HandleWeapon?.CurrentWeapon is not { } weapon)
            return;

        weapon.Object.GetAllBelow(_frozenParts);
        _frozenParts.RemoveAll(static part => part is not (Engine.Animator or WeaponAim) || !part.Enabled);
        foreach (var part in _frozenParts)
            part.Enabled = false;
    }

    private void FreezeModel(bool isFrozen)
    {
        if (Animator is { } animator)
            animator.Enabled = !isFrozen;
        FreezeWeapon(isFrozen);
    }
}
