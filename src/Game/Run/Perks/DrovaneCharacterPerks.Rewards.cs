namespace Drovane.Run.Perks;

// What turns hits into coins.
public sealed partial class DrovaneCharacterPerks
{
    public bool IsJackpotPerk { get; set; }
    public int JackpotBaseChance { get; set; }

    public bool IsCashingIn { get; set; }
    public int CashingInChance { get; set; }

    public bool IsFortune { get; set; }
    public int FortuneChanceMultiplier { get; set; }

    public bool IsMidasBloodPerk { get; set; }
    public float MidasBloodGoldPerHp { get; set; }
}
