using Drovane.Data;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

/// <summary>The stats of a pet that helps for a while.</summary>
public partial class DrovaneTempPetStatsCalculator : DrovaneStatsCalculator
{
    private readonly PetCharacterData _pet;
    private readonly int _stars;
    private readonly int _level;

    public DrovaneTempPetStatsCalculator(PetCharacterData pet, int stars, int level) : base(rebuild: false)
    {
        (_pet, _stars, _level) = (pet, stars, level);
        Rebuild();
    }

    public override void Rebuild()
    {
        base.Rebuild();
        AddStat(new(_pet.DamageModifierType, _pet.DamageModifier, OperationTypes.Percent));
        AddStat(new(ModifierTypes.CriticalChance, _pet.CriticalChance, OperationTypes.Percent));
        AddStat(new(ModifierTypes.CriticalDamage, _pet.CriticalDamage, OperationTypes.Percent));
        AddStat(new(ModifierTypes.AttackSpeed, _pet.AttackSpeed));
    }

    public int GetBaseDamage()
    {
        var growth = _pet.DamageGain[_stars] * (_level - 1) / 10;
        return Raise(GetStatAbsolute(ModifierTypes.BaseAttackDamage) + _pet.BaseDamage[_stars] + growth, GetStatPercentage(ModifierTypes.BaseAttackDamage));
    }
}
