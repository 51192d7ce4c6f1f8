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
        Clear();
        AddStat(new(_pet.DamageModifierType, _pet.DamageModifier, OperationTypes.Percent));
        AddStat(new(ModifierTypes.CriticalChance, _pet.CriticalChance, OperationTypes.Percent));
        AddStat(new(ModifierTypes.CriticalDamage, _pet.CriticalDamage, OperationTypes.Percent));
        AddStat(new(ModifierTypes.AttackSpeed, _pet.AttackSpeed));
    }

    public override int GetBaseDamage(bool includeWeapon)
    {
        var growth = AtStars(_pet.DamageGain, _stars) * (_level - 1) / 10;
        return (GetStatAbsolute(ModifierTypes.BaseAttackDamage) + AtStars(_pet.BaseDamage, _stars) + growth)
            .ApplyPercentage(10000 + GetStatPercentage(ModifierTypes.BaseAttackDamage));
    }
}
