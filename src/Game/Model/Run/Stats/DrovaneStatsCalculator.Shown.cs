using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

// What pages show: the very numbers of the first room, with all that is worn.
public partial class DrovaneStatsCalculator
{
    // The one kind of trick that needs no occasion. Nobody can count on the others.
    private const string AlwaysStronger = "HpAttack";

    /// <summary>What a shot takes from an enemy without weak spots, luck aside.</summary>
    public int GetShotDamage() => GetProjectileDamage(GetBaseDamage(includeWeapon: true), TargetTypes.Minion, GetFromTrick(1));

    /// <summary>The health with which a run begins.</summary>
    public int GetStartHitPoints() =>
        GetBaseHitPoints().ApplyPercentage(10000 + GetStatPercentage(ModifierTypes.HitPointPerks) + GetFromTrick(0));

    /// <summary>With one nozzle each shot does little, but there are many.</summary>
    public float GetShotsPerSecond() => GetStat(ModifierTypes.AttackSpeed) / 1000f;

    // In a run the trick is among the perks.
    private int GetFromTrick(int index) =>
        !_hasPerks && S.GameData.GetPerk(OwnerCharacterModel?.CharacterData?.Perk) is { Effect: AlwaysStronger } trick
            ? trick.EffectsStats[index]
            : 0;
}
