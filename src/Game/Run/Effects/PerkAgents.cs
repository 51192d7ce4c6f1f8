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

/// <summary>Draws the attention of the other side.</summary>
public interface IDecoy : IPerkAgent
{
    DrovaneCharacter? Owner { get; }

    /// <summary>It may come out where enough enemies died.</summary>
    void OnEnemyKilled(DrovaneCharacter enemy);

    void Disable();
}

public interface ITurret : IPerkAgent
{
    void OnOwnerHit();

    void Disable();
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

public interface IPlantTurretPerk : IPerkAgent
{
    void Reset();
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

public enum GroundingState
{
    None = 0,
    Airborne = 1,
    Grounded = 2,
    MovingOnGround = 3,
    StandingStill = 4,
}

/// <summary>Knows how its owner stands.</summary>
public interface IGrounding : IPerkAgent
{
    GroundingState State { get; }
}

public interface IFlatulence : IPerkAgent
{
    void StartFlatulence();

    void StopFlatulence();
}

/// <summary>Turns enemies to stone; sits with the hero.</summary>
public interface IPetrifyPerk : IPerkAgent
{
    Color HealthBarColor { get; }

    /// <summary>Gives an enemy what gathers the charge.</summary>
    IPetrifyPerkCharger AddCharger(DrovaneCharacter enemy);
}

/// <summary>How near its carrier is to being stone.</summary>
public interface IPetrifyPerkCharger : IPerkAgent
{
    void UpdateChargePoints(int points);

    void ResetChargePoints();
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

public interface IFloatingMine : IPerkAgent
{
    float ColliderRadius { get; }

    void Initialize(Vector2 direction, DrovaneCharacter owner);
}

public interface IElementalWave : IPerkAgent
{
    float TotalWaveDuration { get; }

    void DeployIceNova(DrovaneCharacter owner, Vector2 position);

    void DeployHeatWave(DrovaneCharacter owner, Vector2 position);

    /// <summary>Its damage is shared out among that many enemies.</summary>
    void DeployEchoWave(DrovaneCharacter owner, Vector2 position, int enemies);
}

/// <summary>Hurts the other side of its owner for a while.</summary>
public interface IDamageArea : IPerkAgent
{
    void OnSpawn(DrovaneCharacter owner, Vector2 position, int damage, float tickInterval, float seconds);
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
