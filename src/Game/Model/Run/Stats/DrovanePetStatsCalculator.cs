using Drovane.Model.Progression;
using Drovane.Social;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Run;

/// <summary>What a pet can do: the player's own, one that came with a borrowed hero or an opponent's.</summary>
public class DrovanePetStatsCalculator(bool rebuild = true) : PetStatsCalculatorBase(rebuild)
{
    private PetCharacterItemModel? _pet;

    /// <summary>The player's pet of the moment.</summary>
    public override void Rebuild() => RebuildForCharacter(
        S.PlayerModel.CoreGameModel?.PetCharacterId ?? S.PlayerModel.PetCharactersModel.SelectedPetCharacterId,
            addLastLevelPromotion: true);

    public override void RebuildForCharacter(string? petCharacterId, bool addLastLevelPromotion) =>
        RebuildForLocalPlayer(GetLocalPetCharacter(petCharacterId), addLastLevelPromotion);

    public override void RebuildForGuildCharacter(BorrowedCharacter borrowedCharacter) => throw new NotSupportedException(
        "Use RebuildForGuildPetCharacter if your intention is to rebuild pet guild character.");

    /// <summary>As the pet would be one level on.</summary>
    public void RebuildForNextLevel(PetCharacterItemModel pet) => RebuildForLocalPlayer(
        new() { Id = pet.Id, Level = pet.Level + 1, Stars = pet.Stars, SkillTreeModel = pet.SkillTreeModel }, addLastLevelPromotion: true);

    public void RebuildForGuildPetCharacter(PetCharacterItemModel? petCharacter) =>
        RebuildForLocalPlayer(petCharacter, addLastLevelPromotion: true);

    /// <param name="snapshot">The opponent.</param>
    /// <param name="petCharacter">Its pet.</param>
    /// <param name="botPetPerksManager">The pet's perks, once it has some.</param>
    /// <param name="ownerStatsCalculator">The opponent's hero, which may strengthen its pet.</param>
    public void RebuildForEnemyPlayerPet(BorrowedCharacter snapshot, PetCharacterItemModel? petCharacter,
        IStatsProvider? botPetPerksManager, DrovaneStatsCalculator? ownerStatsCalculator) =>
        Rebuild(petCharacter, addLastLevelPromotion: true, snapshot.PetPromotionBonuses?.Select(bonus => bonus.ToStatModifier()),
            botPetPerksManager, ownerStatsCalculator, snapshot.GetKeepsakesModel());

    public override int GetBaseDamage(bool includeWeapon) =>
        _pet is { PetCharacterData: { } row } pet ? GetBaseDamage(row, pet.Stars, pet.Level) : 0;

    /// <summary>A pet the player doesn't own is shown as a beginner. Null without an id.</summary>
    public static PetCharacterItemModel? GetLocalPetCharacter(string? petCharacterId) => string.IsNullOrEmpty(petCharacterId)
        ? null
        : S.PlayerModel.PetCharactersModel.Get(petCharacterId) ?? new PetCharacterItemModel { Id = petCharacterId };

    /// <summary>The same with equal ones added up, as opponents see them.</summary>
    public static List<StatModifier> ComputeAllPetsPromotionBonusesResolved(string? excludePetId) =>
    [
        .. ComputeAllPetsPromotionBonuses(excludePetId).GroupBy(stat => (stat.ModifierType, stat.OperationType, stat.TargetType))
            .Select(same => new StatModifier(same.Key.ModifierType, same.Sum(stat => stat.Value), same.Key.OperationType,
                same.Key.TargetType))
            .Where(stat => stat.Value != 0),
    ];

    private void RebuildForLocalPlayer(PetCharacterItemModel? pet, bool addLastLevelPromotion) => Rebuild(pet, addLastLevelPromotion,
        ComputeAllPetsPromotionBonuses(pet?.Id), ServiceLocator.Find<IPetPerkStats>(), S.PlayerModel.CoreGameModel?.StatsCalculator,
        S.PlayerModel.KeepsakesModel);

    private void Rebuild(PetCharacterItemModel? pet, bool addLastLevelPromotion, IEnumerable<StatModifier>? promotionsOfOthers,
        IStatsProvider? perks, DrovaneStatsCalculator? owner, KeepsakesModel? keepsakes)
    {
        Clear();
        _pet = pet;
        if (pet?.PetCharacterData is not { } row)
            return;

        AddPet(row, addLastLevelPromotion ? pet.Level : pet.Level - 1);
        AddStats(promotionsOfOthers);
        if (perks is not null)
            AddStatsProvider(perks);
        AddLiveOps(pet.Id);
        if (owner?.GetStatAbsolute(ModifierTypes.PetAttackSpeedAndDamage) is >= 1 and var bonus)
            AddStats([new(ModifierTypes.AttackSpeed, bonus, OperationTypes.Percent),
                new(ModifierTypes.BaseAttackDamage, bonus, OperationTypes.Percent)]);
        AddStats(keepsakes?.GetStatModifiers().Where(stat => stat.ModifierType == ModifierTypes.PetDamage)
            .Select(stat => new StatModifier(ModifierTypes.BaseAttackDamage, stat.Value, stat.OperationType, stat.TargetType)));
        StatsLog.Write(this, pet.Id, StatsLog.DescribePet);
    }
}
