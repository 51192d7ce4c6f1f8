using Drovane.Run.Combat;
using Drovane.Run.Weapons;

namespace Drovane.Run.Effects;

// What fighters ask of the helpers that perks bring into a room. A helper is a component that can do this;
// a fighter whose perks bring none holds null, and nothing is asked.

public interface IPerkAgent
{
    SceneObject Object { get; }

    bool Enabled { get; set; }
}

public interface IKaboom : IPerkAgent
{
    void SpawnDamageBombs();

    void SpawnKillBombs();
}

public interface IAcroCircus : IPerkAgent
{
    bool IsActive { get; }
}

public interface IZonePerk : IPerkAgent
{
    bool InTheZone { get; }
}

public interface IAnomalyPerk : IPerkAgent
{
    void UpdatePerkEveryFrame();
}

public interface ILocustSwarmPerk : IPerkAgent
{
    int PlayerHealPercent { get; }
}

public interface IGravityWell : IPerkAgent
{
    /// <summary>Written by every hostile shot inside it, each frame.</summary>
    bool ProjectilesInRange { get; set; }
}

/// <summary>A shield that covers some sides of its carrier.</summary>
public interface ICharacterShield : IPerkAgent
{
    string BlockedSfx { get; }

    /// <summary>What is left of the damage: nothing when the shot came from a covered side.</summary>
    int ApplyShield(DrovaneProjectile projectile, int damage, Vector2 direction);
}

// Effects from pools, told who sent them before they are switched on.

public interface IMagicBubble : IPerkAgent
{
    float BubbleRadius { get; }

    void Initialize(Vector2 direction, DrovaneCharacter owner, int hits, float seconds, bool isSuper);
}

/// <summary>Heals its owner for as long as it stands inside.</summary>
public interface IHealingOverTime : IPerkAgent
{
    float HealingInterval { get; set; }

    int HealingPercentage { get; set; }

    void SetOwner(DrovaneCharacter owner);
}

public interface ISuperPlagueCloud : IPerkAgent
{
    void SetOwner(DrovaneCharacter owner);

    void Initialize(int bullets);
}

/// <summary>A beam between two things, or between a thing and a place.</summary>
public interface IProjectileLinkBeam : IPerkAgent
{
    float LifeTime { get; set; }

    bool Joins(SceneObject one, SceneObject other);

    void Initialize(DrovaneCharacter? owner, SceneObject from, SceneObject to, Func<int, int>? damageModifier, float seconds);

    /// <summary>Begins at a place and follows a shot, until that ends or the trail is let go.</summary>
    void InitializeTrail(DrovaneCharacter owner, Vector2 from, SceneObject shot, Func<int, int> damageModifier, float seconds);

    /// <summary>The trail stays as it is, up to this place.</summary>
    void LetGo(Vector2 at);
}
