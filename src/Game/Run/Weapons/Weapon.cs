using Drovane.Kit;

namespace Drovane.Run.Weapons;

/// <summary>Something a fighter shoots with. Others press the trigger and aim; how often it fires is its own business.</summary>
[Order(10)]
public partial class Weapon : Component
{
    private WeaponAim? _aim;
    private Controller? _controller;
    private bool _isInitialized;

    [Authored("Its place at the hand that holds it.")] public Vector2 WeaponAttachmentOffset { get; init; }

    [Authored("Is mirrored when its owner turns round.")] public bool FlipWeaponOnCharacterFlip { get; init; } = true;

    /// <summary>By what name it was given to its owner.</summary>
    public string WeaponID { get; set; } = "";

    public Character? Owner { get; private set; }

    public CharacterHandleWeapon? CharacterHandleWeapon { get; private set; }

    /// <summary>Looks to the left.</summary>
    public bool Flipped { get; private set; }

    /// <summary>Degrees by which it is turned; its shots leave along its right axis, against it while it looks to the left.</summary>
    public float CurrentAngle => _aim?.CurrentAngle ?? Rotation;

    /// <summary>Where it points.</summary>
    public Vector2 AimDirection => Flipped ? -Object.Right : Object.Right;

    public virtual void SetOwner(Character? owner, CharacterHandleWeapon? handler)
    {
        (Owner, CharacterHandleWeapon) = (owner, handler);
        _controller = owner?.Controller;
        _walk = owner?.FindAbility<HorizontalMovement>();
    }

    /// <summary>Each time it is taken in hand.</summary>
    public virtual void Initialization()
    {
        if (!_isInitialized)
        {
            _isInitialized = true;
            _aim = Get<WeaponAim>();
            WeaponState.Changed += OnStateChanged;
        }
        SetParticleEffects(false);
        WeaponState.Change(WeaponStates.WeaponIdle);
        CurrentAmmoLoaded = MagazineSize;
        SlowDownOwner(ModifyMovementWhileEquipped, PermanentMovementMultiplier);
    }

    /// <summary>Its owner turned round.</summary>
    public virtual void FlipWeapon() => Flipped = !Flipped;

    /// <summary>Mirrors its drawing, unless the fighter's own drawing takes it along.</summary>
    public virtual void FlipWeaponModel()
    {
        if (Object.Scale.X < 0f != Flipped)
            Object.LocalScale *= new Vector2(-1f, 1f);
    }

    protected override void OnLateUpdate(float seconds)
    {
        if (seconds <= 0f)
            return;

        if (WeaponAttachmentOffset != Vector2.Zero)
            ApplyOffset();
        ProcessWeaponState(seconds);
        ShowAngles();
    }

    protected override void OnDisabled() => FreeOwner();

    private void ApplyOffset()
    {
        if (Object.Parent is { } hand)
            Position = hand.Position + WeaponAttachmentOffset * new Vector2(Flipped ? -1f : 1f, 1f);
    }
}
