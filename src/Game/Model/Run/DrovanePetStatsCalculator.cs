using Drovane.Model.Progression;
using Drovane.Run.Perks;
using Drovane.Social;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

/// <summary>What a pet can do: the player's own, one that came with a borrowed hero or an opponent's.</summary>
public partial class DrovanePetStatsCalculator(bool rebuild = true) : DrovaneStatsCalculator(rebuild)
{
    private PetCharacterItemModel? _pet;

    public override void Rebuild() => RebuildForCharacter(
        S.PlayerModel.CoreGameModel?.PetCharacterId ?? S.PlayerModel.PetCharactersModel.SelectedPetCharacterId, addLastLevelPromotion: true);

    public override void RebuildForCharacter(string? petCharacterId, bool addLastLevelPromotion) =>
        Rebuild(GetLocalPetCharacter(petCharacterId), ServiceLocator.Get<PetPerksManager>());

    public override void RebuildForGuildCharacter(BorrowedCharacter borrowedCharacter) => throw new NotSupportedException(
        "Use RebuildForGuildPetCharacter if your intention is to rebuild pet guild character.");

    public void RebuildForGuildPetCharacter(PetCharacterItemModel? petCharacter) => Rebuild(petCharacter, ServiceLocator.Get<PetPerksManager>());

    /// <param name="snapshot">The opponent.</param>
    /// <param name="petCharacter">Its pet.</param>
    /// <param name="botPetPerksManager">The pet's perks, once it has some.</param>
    /// <param name="ownerStatsCalculator">The opponent's hero, which may strengthen its pet.</param>
    public void RebuildForEnemyPlayerPet(BorrowedCharacter snapshot, PetCharacterItemModel? petCharacter,
        IStatsProvider? botPetPerksManager, DrovaneStatsCalculator? ownerStatsCalculator) => Rebuild(petCharacter, botPetPerksManager);

    public override int GetBaseDamage(bool includeWeapon)
    {
        if (_pet is not { } pet || S.GameDataLoader.GameData.GetPetCharacter(pet.Id) is not { } row)
            return 0;

        var damage = GetStatAbsolute(ModifierTypes.BaseAttackDamage) + AtStars(row.BaseDamage, pet.Stars)
            + AtStars(row.DamageGain, pet.Stars) * (pet.Level - 1) / 10;
        return damage.ApplyPercentage(10000 + GetStatPercentage(ModifierTypes.BaseAttackDamage));
    }

    /// <summary>A pet the player doesn't own is shown as a beginner. Null without an id.</summary>
    public static PetCharacterItemModel? GetLocalPetCharacter(string? petCharacterId) => string.IsNullOrEmpty(petCharacterId)
        ? null
        : S.PlayerModel.PetCharactersModel.Get(petCharacterId) ?? new PetCharacterItemModel { Id = petCharacterId };

    private void Rebuild(PetCharacterItemModel? pet, IStatsProvider? perks)
    {
        Clear();
        _pet = pet;
        if (pet is null || S.GameDataLoader.GameData.GetPetCharacter(pet.Id) is not { } row)
            return;

        AddStat(new StatModifier(ModifierTypes.CriticalChance, row.CriticalChance, OperationTypes.Percent));
        AddStat(new StatModifier(ModifierTypes.CriticalDamage, row.CriticalDamage, OperationTypes.Percent));
        AddStat(new StatModifier(ModifierTypes.AttackSpeed, row.AttackSpeed));
        AddStat(new StatModifier(row.DamageModifierType, row.DamageModifier, OperationTypes.Percent));
        if (perks is not null)
            AddStatsProvider(perks);
    }
}
