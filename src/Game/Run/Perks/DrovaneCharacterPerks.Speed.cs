namespace Drovane.Run.Perks;

// How fast the weapon fires.
public sealed partial class DrovaneCharacterPerks
{
    public bool IsSustainedFirePerk { get; set; }
    public int SustainedFirePercentagePerSecond { get; set; }
    public int SustainedFireCap { get; set; }

    public bool IsStressShotPerk { get; set; }
    public int StressShotPercentage { get; set; }

    public bool IsFieryWings { get; set; }
    public int FieryWingsModifier { get; set; }
    public float FieryWingsDelay { get; set; }

    public bool IsCrowdControlPerk { get; set; }
    public int CrowdControlPercentage { get; set; }

    public bool IsMinigunPerk { get; set; }
    public Minigun? Minigun { get; set; }

    public bool IsRampagePerk { get; set; }
    public int RampageAttackSpeedIncreasePercent { get; set; }
    public int RampageDamageReductionIncreasePercent { get; set; }

    public bool IsGuitarSolo { get; set; }
    public int GuitarSoloAttackSpeedIncrease { get; set; }
}
