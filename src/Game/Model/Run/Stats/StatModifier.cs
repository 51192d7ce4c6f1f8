namespace Drovane.Model.Run;

/// <summary>One change of one statistic, and what it counts against. Saved with runs, so the numbers of its kinds never change.</summary>
public sealed class StatModifier
{
    public enum OperationTypes
    {
        Absolute = 0,
        Percent = 1,
    }

    [Flags]
    public enum TargetTypes
    {
        None = 0,
        Ground = 2,
        Flying = 4,
        Melee = 8,
        Ranged = 16,
        Boss = 32,
        Golden = 64,
        Health = 128,
        Utility = 256,
        Minion = 512,
        All = 1023,
    }

    public enum ModifierTypes
    {
        None = 0,
        HitPoints = 1,
        AttackRanged = 2,
        BattleCoins = 3,
        Dodge = 4,
        DamageResistance = 5,
        AttackMelee = 6,
        CriticalChance = 7,
        CriticalDamage = 8,
        WeaponBaseDamage = 9,
        BaseAttackDamage = 10,
        WeaponProjectileType = 11,
        ProjectileAttackDamage = 12,
        AttackSpeed = 13,
        HealthKitHeal = 14,
        ArmorHitPoints = 15,
        HealOnLevelUp = 16,
        HitPointPerks = 17,
        HealingPerks = 18,
        Headshot = 19,
        AbsoluteDamageResistance = 20,
        GearProjectileAttackDamage = 21,
        ExtraLife = 22,
        ElementalDamageBonus = 23,
        MovementSpeed = 24,
        StunTime = 25,
        JumpHeight = 26,
        ProjectileSpeed = 27,
        SpawnProbability = 28,
        BattlePlayerXp = 29,
        RadiationDamage = 30,
        BattleGems = 31,
        CamoCloak = 32,
        StartRoomHeal = 33,
        StartRoomHealBuf = 34,
        ShieldGeneratorChance = 35,
        ShieldGeneratorAttack = 36,
        ShieldAfterHit = 37,
        ElementalPerkDamageBonus = 38,
        CashingInPerkCoinBonus = 39,
        LevelUpPerkXpBonus = 40,
        AttackDamageForPerkType = 41,
        OverHealthConversion = 42,
        RunXp = 43,
        StartPerk = 44,
        StartRunCoreXp = 45,
        Perk = 46,
        SkillBoost = 47,
        LaserPointerAttack = 48,
        PetAttackSpeedAndDamage = 49,
        AdBoostHitPoints = 50,
        Block = 51,
        BoxingGlovesStun = 52,
        MovementSpeedAndJumpHeight = 53,
        ElementalEffectDamage = 54,
        PetDamage = 55,
        SuperPerkChance = 56,
        HealthKitDropChance = 57,
        EquipmentDropChance = 58,
        SoftDropChance = 59,
        Equipment = 60,
        GloveDamageResistance = 61,
        BootDamageResistance = 62,
        SkillChargeOnDamageBoost = 63,
        HitmarkBossThreshold = 64,
        PetBonusHp = 65,
        PetBonusDamage = 66,
        AimAssistExtraDamage = 67,
        ShockWaveBootsDamage = 68,
        EnemyProjectileLifetimeReduction = 69,
        MiniTurretAttack = 70,
        AdaptiveDamageReduction = 71,
    }

    public StatModifier() { }

    public StatModifier(ModifierTypes modifierType, int value,
        OperationTypes operationType = OperationTypes.Absolute, TargetTypes targetType = TargetTypes.All)
    {
        ModifierType = modifierType;
        Value = value;
        OperationType = operationType;
        TargetType = targetType;
    }

    public ModifierTypes ModifierType { get; set; }

    public TargetTypes TargetType { get; set; }

    public OperationTypes OperationType { get; set; }

    /// <summary>A flat amount in the statistic's own unit, or hundredths of a percent.</summary>
    public int Value { get; set; }

    // What players read about a modifier. Percentages are shown in whole percent with up to two decimals.

    /// <summary>The statistic, with a name of its own against one kind of target if there is one.</summary>
    public static string GetStatName(ModifierTypes modifierType, TargetTypes targetType = TargetTypes.None)
    {
        var name = $"Stat.{modifierType}";
        if (targetType is not (TargetTypes.None or TargetTypes.All)
            && S.Localization.GetTextWithDefaultValue($"{name}.{targetType}", "") is { Length: > 0 } againstTarget)
            return againstTarget;

        return S.Localization.GetText(name);
    }

    /// <summary>Health +12 or Damage +25.5%.</summary>
    public string GetDescription() => GetStatDescription(ModifierType, Value, OperationType, TargetType);

    public static string GetStatDescription(ModifierTypes modifierType, int value, OperationTypes operationType, TargetTypes targetType,
        string? forceStatName = null)
    {
        var name = forceStatName ?? GetStatName(modifierType, targetType);
        return value == 0 ? name : $"{name} {Format(value, operationType, modifierType)}";
    }

    /// <summary>A sentence: Takes 5% less damage from bosses.</summary>
    /// <param name="isAllHeroes">It counts for every hero of the player.</param>
    public string GetLongDescription(bool isAllHeroes = false) =>
        GetStatLongDescription(ModifierType, Value, OperationType, TargetType, isAllHeroes);

    public static string GetStatLongDescription(ModifierTypes modifierType, int value, OperationTypes operationType, TargetTypes targetType,
        bool isAllHeroes = false)
    {
        var amount = Math.Abs(value);
        return S.Localization.GetText($"StatL.{modifierType}{targetType}{(isAllHeroes ? "Shared" : "")}",
            operationType == OperationTypes.Percent ? $"{amount / 100f}%" : $"{amount}");
    }

    /// <summary>The amount alone, always with a plus.</summary>
    public static string GetStatFormattedValue(int value, OperationTypes operationType, ModifierTypes modifierType) =>
        Format(Math.Abs(value), operationType, modifierType);

    // Some are shares or times though they are added as they are.
    private static string Format(int value, OperationTypes operation, ModifierTypes modifier) => (operation, modifier) switch
    {
        (OperationTypes.Percent, _) or (_, ModifierTypes.SuperPerkChance or ModifierTypes.OverHealthConversion
            or ModifierTypes.HitmarkBossThreshold) => $"{value / 100f:+0.##;-0.##;0}%",
        // Its name tells of the chance to be unseen; this is for how long.
        (_, ModifierTypes.CamoCloak) => FormatSeconds(value),
        (_, ModifierTypes.BoxingGlovesStun or ModifierTypes.ShieldAfterHit) => FormatSeconds(value / 1000f),
        _ => $"{value:+#;-#;0}",
    };

    private static string FormatSeconds(float seconds) =>
        $"{seconds:+0.##;-0.##;0} {S.Localization.GetText("Format.Time.SecondSmall")}";
}
