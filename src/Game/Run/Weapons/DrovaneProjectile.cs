using Drovane.Run.Combat;

namespace Drovane.Run.Weapons;

/// <summary>A shot of any fighter.</summary>
[Order(200)]
public partial class DrovaneProjectile : Component
{
    /// <summary>Every shot in the air.</summary>
    protected static readonly List<DrovaneProjectile> LiveProjectiles = new(512);

    [Authored("Tenths of a unit a second.")] public float Speed { get; set; } = 180f;

    [Authored("Seconds it flies; 0 for as long as nothing stops it.")] public float LifeTime { get; set; }

    [Authored("Its touch hurts nobody; only its explosion does.")] public bool IsNoDamageFromProjectileContact { get; init; }

    [Authored("Damage of its explosion.")] public int AreaDamage { get; set; } = 1;

    [Authored("Size of its explosion.")] public float AreaRadius { get; set; } = 3f;

    [Authored("Its hits stun.")] public bool IsStunning { get; init; }

    [Authored("For how long.")] public float StunTime { get; init; } = 0.5f;

    [Authored("Its hits turn to stone.")] public bool IsPetrifying { get; init; }

    [Authored("For how long.")] public float PetrifyTime { get; init; } = 1f;

    public Vector2 Direction { get; protected set; } = Vector2.UnitX;

    public Weapon? Weapon { get; private set; }

    public DrovaneCharacter? OwnerCharacter { get; private set; }

    public Health? Health { get; private set; }

    public DrovaneDamageOnTouch? DamageOnTouch { get; private set; }

    public static int GetAmountOfLiveProjectiles() => LiveProjectiles.Count;

    /// <summary>Before the owner, while it is still switched off.</summary>
    public virtual void SetWeapon(Weapon? weapon) => Weapon = weapon;

    /// <summary>Arms it anew for one flight.</summary>
    public virtual void SetOwner(SceneObject? owner)
    {
        OwnerCharacter = owner?.Get<DrovaneCharacter>();
        ResetShot();
        OwnerCharacter?.OnProjectileSetOwner(this);
    }

    public virtual void SetDirection(Vector2 direction) => Direction = direction;

    protected override void OnCreated()
    {
        Health = Get<Health>();
        DamageOnTouch = Get<DrovaneDamageOnTouch>();
    }

    protected override void OnEnabled() => LiveProjectiles.Add(this);

    protected override void OnDisabled() => LiveProjectiles.Remove(this);
}
