using Drovane.Model.Run;
using Drovane.Run.Weapons;

namespace Drovane.Run.Combat;

/// <summary>One hit while its victim works out what it really does. Lives on the stack, since hits set off others.</summary>
internal struct Blow
{
    public int Raw;
    public int PreviousHealth;
    public int PreviousOverHealth;

    /// <summary>The fighter that touched, shot or sent it. Null for traps.</summary>
    public DrovaneCharacter? Attacker;

    /// <summary>The attacker's own body hit.</summary>
    public bool IsContact;

    public bool IsExplosion;
    public DrovaneProjectile? Projectile;
    public IDrovaneInstigator? Instigator;

    public StatsCalculator.AttackResult Result;
    public int Damage;
    public bool IsHeadshot;

    /// <summary>A shield that covers one side stopped it.</summary>
    public bool IsShieldBlocked;

    /// <summary>It came to nothing, and nobody speaks of it.</summary>
    public bool IsNoHit;

    public readonly bool IsResisted => Result is StatsCalculator.AttackResult.Dodged or StatsCalculator.AttackResult.Blocked;

    /// <summary>Finds out who hit. False when nobody can tell.</summary>
    public bool FindSource(SceneObject source)
    {
        Attacker = source.Get<DrovaneCharacter>();
        IsContact = Attacker is not null;
        Projectile = source.Get<DrovaneProjectile>();
        Instigator = source.Get<IDrovaneInstigator>();
        if (source.Get<ExplosionDamage>() is { } explosion)
            (IsExplosion, Projectile) = (true, explosion.OwnerProjectile);

        if (!IsContact && !IsExplosion && Projectile is null && Instigator is null)
        {
            S.Log.Warning("Can't determine damage instigator type");
            return false;
        }

        Attacker ??= Projectile is not null ? Projectile.OwnerCharacter.OrNull() : Instigator?.Character.OrNull();
        if (Attacker is not null || Instigator is not null)
            return true;

        S.Log.Warning("Can't determine instigator");
        return false;
    }
}
