using Drovane.Run.Combat;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Pawns;

/// <summary>A part of a larger enemy, with health of its own. Its owner sets it up.</summary>
public sealed class DrovanePawnCharacter : DrovaneCharacter
{
    /// <summary>Raised when it died, and all that answers its death is done.</summary>
    public event Action<DrovanePawnCharacter>? OnPawnDeath;

    [Authored("Strong pushes move it even if it is immune to others.")] public bool AllowOverrideImmuneToKnockback { get; init; } = true;

    /// <summary>The enemy to which it belongs.</summary>
    public DrovanePawnCharacterManager? PawnManager { get; private set; }

    /// <summary>With its share of its owner's strength.</summary>
    public void SetupPawn(int baseHealth, int baseDamage, DrovanePawnCharacterManager manager)
    {
        SetupPawnAsDefaultEnemy(manager);
        if (Health is not null)
            Health.InitialHealth = Health.MaximumHealth = Health.CurrentHealth = baseHealth;
        if (Get<DamageOnTouch>() is { } touch)
            touch.DamageCaused = baseDamage;
        ProjectileBaseDamage = baseDamage;
    }

    /// <summary>As strong as its own row says.</summary>
    public void SetupPawnAsDefaultEnemy(DrovanePawnCharacterManager manager)
    {
        PawnManager = manager;
        SetupEnemy();
        if (Health is not null)
            Health.AllowOverrideImmuneToKnockback = AllowOverrideImmuneToKnockback;
    }

    public override void OnDeath()
    {
        base.OnDeath();
        OnPawnDeath?.Invoke(this);
    }

    protected internal override bool TryGetHudHealth(bool hasOwnBar, out int value, out int maximum)
    {
        (value, maximum) = (0, 0);
        if (!RunHud.Current.IsTitan || !hasOwnBar || PawnManager is not { PawnsDeathDamagesOwner: true } manager)
            return false;

        (value, maximum) = (manager.PawnCharacters.Sum(pawn => pawn.Health?.CurrentHealth ?? 0), manager.TotalMaximumHp);
        return true;
    }

    protected override bool CanCarryHitMark => true;

    protected override void OnStart()
    {
        SpawnTime = Time.Now;
        InitCommonComponents();
    }

    protected override void SetupEnemyTargetTypes()
    {
        base.SetupEnemyTargetTypes();
        if (PawnManager is { IsBoss: true })
            TargetType = TargetType & ~TargetTypes.Minion | TargetTypes.Boss;
    }

    // The boss counts once.
    protected override void HandleEnemyBossDeath() { }
}
