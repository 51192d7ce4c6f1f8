using Drovane.Run.Effects;
using Drovane.Run.Weapons;

namespace Drovane.Run.Combat;

/// <summary>
/// A hero's active skill, as its fighter needs it: what runs, for how long, and with which numbers. The defaults are those of
/// a hero without any. Times are seconds.
/// </summary>
public interface IHeroSkills
{
    static readonly IHeroSkills None = new NoSkills();

    bool HasChargingSkill => false;

    bool HasActiveSkills => false;

    float SniperShotDuration => 0f;

    float StunShotDuration => 0f;

    float SuppressiveFireDuration => 0f;

    float RampageDuration => 0f;

    float FortuneDuration => 0f;

    float DeliriumDuration => 0f;

    int RampageAttackSpeedIncreasePercent => 0;

    int RampageDamageReductionIncreasePercent => 0;

    /// <summary>Whole percent.</summary>
    int FortuneMultiplierPercent => 0;

    int HeartStealPlayerHealPercent => 0;

    int HeartStealEnemyDamagePercent => 0;

    float BlastShotMultiplier => 1f;

    bool BlastShotAllowOverride => false;

    GutsyStunProperties GutsyStun => default;

    int DeliriumChance => 0;

    float DeliriumStunDuration => 0f;

    int DeliriumSlowdownPercent => 0;

    ShockProperties DeliriumShock => default;

    /// <summary>0 to 1.</summary>
    float GetSkillChargePercentage() => 0f;

    void Setup() { }

    void OnNextTeamMemberSetup() { }

    void UpdateDurations() { }

    /// <summary>Charges by the damage dealt.</summary>
    void OnEnemyHit(DrovaneCharacter enemy, int healthAfter, DrovaneProjectile? projectile, int damage) { }

    /// <summary>Charges by being hit. True when there was something to charge.</summary>
    bool BoostSkillChargeOnDamage(int boost) => false;

    /// <summary>Spends charge to take damage away, and tells how much.</summary>
    int GetBulletProofDamageReduction(int damage, int minimumChargeSpend, int conversionEfficiency, int baseHealth) => 0;

    void IncreaseActiveSkillDuration(int milliseconds) { }

    void DisableAllActiveSkills() { }

    DeliriumType GetRandomDeliriumStatusEffect() => DeliriumType.Fire;

    DamageOverTimeProperties GetDeliriumDotProperties(DeliriumType type) => default;

    private sealed class NoSkills : IHeroSkills;
}

/// <summary>What a delirium shot may do.</summary>
public enum DeliriumType
{
    Fire = 0,
    Poison = 1,
    Ice = 2,
    Electric = 3,
    Entropy = 4,
    Stun = 5,
    Freeze = 6,
    Petrify = 7,
}

/// <summary>How shots stun now and then: normal enemies, and bosses.</summary>
public readonly record struct GutsyStunProperties(
    float TimeMob, float TimeBoss, int ChanceMob, int ChanceBoss, bool IsChanceModifier, float CooldownMob, float CooldownBoss);
