namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    public bool IsExtraLifeUsed { get; set; }

    public bool IsSisuUsed { get; set; }

    public bool IsSuperStressShotUsed { get; set; }

    public bool IsFuryUsed { get; set; }

    public int ProtectiveMechaChargesUsed { get; set; }

    public bool EnlightenedPerkUsed { get; set; }

    public bool SuperEnlightenedPerkEnabled { get; set; }

    /// <summary>Blobs that the hero gets back in the next room.</summary>
    public int NumberOfGelatineBlobs { get; set; }

    public bool IsFusionEngineActivated { get; set; }

    public int EnemyKillsNeededForShieldAura { get; set; }

    public int DecoyKillsNeeded { get; set; }

    public int SalvagePointsGained { get; set; }

    public StatModifier? AbsorbModifier { get; set; }

    public StatModifier? SuperAbsorbModifier { get; set; }

    public int AbsorbHitPointsGained { get; set; }

    public int CorruptionPerkMaxHpReduction { get; set; }

    public bool IsTreasureHunterPerk { get; set; }

    /// <summary>What the counter must reach for a reward.</summary>
    public int TreasureHunterInterval { get; set; }

    public int TreasureHunterCounter { get; set; }

    public bool IsInstaDeath { get; set; }

    public JackpotModel? JackpotModel { get; set; }

    public LuckyCatchModel? LuckyCatchModel { get; set; }

    public PerkLevelUpModel? PerkLevelUpModel { get; set; }

    public CashingInModel? CashingInModel { get; set; }

    public DamageCountdownEventModel DamageCountdownEventModel { get; set; } = new();

    public RoomToRoomState RoomToRoomState { get; set; } = new();

    public int BaseDamage { get; set; }

    public int BaseAttackSpeed { get; set; }

    public int PetBaseDamage { get; set; }

    public int PetBaseAttackSpeed { get; set; }

    public List<string> PetPerks { get; set; } = [];

    public PetCorePerkModel? PetCorePerkModel { get; set; }
}
