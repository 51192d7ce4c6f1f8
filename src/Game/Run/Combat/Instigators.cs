using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

/// <summary>Sits on what hurts and is no weapon of a fighter: a wave, a beam, a trap. Says whose hit it is and how hard.</summary>
public interface IDrovaneInstigator
{
    /// <summary>Hurts as the credited fighter's shots would, passed through <see cref="ModifyDamage"/>.</summary>
    bool ComputeProjectileDamage => false;

    /// <summary>With the effect of that fighter's kind of weapon.</summary>
    bool ComputeProjectileDamageWithProjectileModifiers => false;

    DrovaneCharacter? Character => null;

    bool ForceCritical => false;

    bool AllowCritical { get; }

    /// <summary>The damage depends on who is hit: <see cref="ComputeDamage"/>.</summary>
    bool IsComputeDamage => false;

    int GetDamage();

    int ComputeDamage(TargetTypes targetType) => throw new NotSupportedException($"{GetType().Name} has one damage for all");

    int ModifyDamage(int damage) => throw new NotSupportedException($"{GetType().Name} does not compute projectile damage");
}

/// <summary>Knows what kind of attack it is.</summary>
public interface IDrovaneInstigatorTypes
{
    TargetTypes InstigatorTypes { get; }

    TargetTypes AttackType { get; }
}

/// <summary>A trap. Its owner sets the damage before each hit.</summary>
public sealed class LevelObjectInstigator : Component, IDrovaneInstigator
{
    [Authored("Its hits may be critical.")] public bool AllowCritical { get; init; }

    public int Damage { get; set; }

    public bool IsComputeDamage => true;

    public int GetDamage() => Damage;

    public int ComputeDamage(TargetTypes targetType) => Damage;
}

/// <summary>Something an enemy or a trap sent out, as strong as its sender says.</summary>
public sealed class ScriptedDamageInstigator : Component, IDrovaneInstigator, IDrovaneInstigatorTypes
{
    [Authored("Its hits may be critical.")] public bool AllowCritical { get; init; }

    [Authored("What kind of enemy it counts as.")]
    public TargetTypes InstigatorTypes { get; init; } = TargetTypes.Flying | TargetTypes.Melee;

    [Authored("What kind of attack it is.")] public TargetTypes AttackType { get; init; } = TargetTypes.Ranged;

    public int Damage { get; set; }

    public int GetDamage() => Damage;
}
