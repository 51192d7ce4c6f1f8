using Drovane.Kit;
using Drovane.Run.Weapons;

namespace Drovane.Run.Abilities;

/// <summary>Fires a shot from where it stood when it dies.</summary>
public sealed class CharacterShotOnDeath : CharacterAbility
{
    private DrovaneProjectile? _shot;

    [Authored("The shot.", Required = true)] public DrovaneProjectile? Shot { get; init; }

    // Beside its owner, who will soon be gone.
    protected override void Initialization() => _shot = Shot!.CopyInactive<DrovaneProjectile>(Character.Object.Parent);

    protected internal override void OnDeath()
    {
        if (!_shot.Exists())
            return;

        _shot.Position = Controller.Bounds.Center;
        _shot.SetOwner(Character.Object);
        _shot.Object.Active = true;
    }
}
