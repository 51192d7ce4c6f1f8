using Drovane.Data;

namespace Drovane.Run.Skills;

/// <summary>How shots stun now and then: normal enemies, and bosses.</summary>
public readonly record struct GutsyStunProperties(
    float TimeMob, float TimeBoss, int ChanceMob, int ChanceBoss, bool IsChanceModifier, float CooldownMob, float CooldownBoss);

/// <summary>How strong running skills are, from perk rows that are never offered. Percentages are hundredths of a percent.</summary>
public sealed class SkillValues
{
    public static readonly SkillValues None = new();

    public SkillValues(GameData data)
    {
        if (data.GetPerk("GutsyShots")?.EffectsStats is [var tenths, var overrides, ..])
            (BlastShotMultiplier, BlastShotAllowOverride) = (tenths / 10f, overrides != 0);
        if (data.GetPerk("GutsyStunShots")?.EffectsStats is { Count: >= 7 } stun)
            GutsyStun = new(stun[0] / 1000f, stun[1] / 1000f, stun[2], stun[3], stun[4] == 1, stun[5] / 1000f, stun[6] / 1000f);
        if (data.GetPerk(SkillIds.Rampage)?.EffectsStats is [var speed, var reduction, ..])
            (RampageAttackSpeedIncreasePercent, RampageDamageReductionIncreasePercent) = (speed, reduction);
        if (data.GetPerk(SkillIds.Fortune)?.EffectsStats is [var luck, ..])
            FortuneMultiplierPercent = luck;
        if (data.GetPerk(SkillIds.Heartsteal)?.EffectsStats is [var damage, var heal, ..])
            (HeartStealEnemyDamagePercent, HeartStealPlayerHealPercent) = (damage, heal);
        if (data.GetPerk(SkillIds.Delirium)?.EffectsStats is { Count: >= 6 } delirium)
        {
            DeliriumChance = delirium[0];
            DeliriumStunDuration = delirium[2] / 1000f;
            Delirium = new(delirium[3], delirium[4], delirium[5]);
        }
    }

    private SkillValues() { }

    public float BlastShotMultiplier { get; } = 1f;

    public bool BlastShotAllowOverride { get; }

    public GutsyStunProperties GutsyStun { get; }

    public int RampageAttackSpeedIncreasePercent { get; }

    public int RampageDamageReductionIncreasePercent { get; }

    /// <summary>Whole percent.</summary>
    public int FortuneMultiplierPercent { get; }

    public int HeartStealEnemyDamagePercent { get; }

    public int HeartStealPlayerHealPercent { get; }

    public int DeliriumChance { get; }

    public float DeliriumStunDuration { get; }

    public DeliriumTable Delirium { get; } = new();
}
