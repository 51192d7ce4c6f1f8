using Drovane.Data;
using Drovane.Social;

namespace Drovane.Model.Run;

/// <summary>The stats of a pet that helps for a while.</summary>
public sealed class DrovaneTempPetStatsCalculator : PetStatsCalculatorBase
{
    private readonly PetCharacterData _pet;
    private readonly int _stars;
    private readonly int _level;

    public DrovaneTempPetStatsCalculator(PetCharacterData pet, int stars, int level) : base(rebuild: false)
    {
        _pet = pet;
        _stars = stars;
        _level = level;
        Rebuild();
    }

    public override void Rebuild()
    {
        Clear();
        AddPet(_pet, _level);
        AddStats(ComputeAllPetsPromotionBonuses(_pet.Id, _level));
        AddLiveOps(_pet.Id);
    }

    public override void RebuildForCharacter(string? characterId, bool addLastLevelPromotion) => throw NotSupported();

    public override void RebuildForGuildCharacter(BorrowedCharacter borrowedCharacter) => throw NotSupported();

    public override int GetBaseDamage(bool includeWeapon) => GetBaseDamage(_pet, _stars, _level);

    private static NotSupportedException NotSupported() => new("Not supported for temp pet.");
}
