using Drovane.Model.Progression;
using Newtonsoft.Json;

namespace Drovane.Model.Run;

public sealed partial class CoreGameModel
{
    private const string PetWithBanners = "KnightBot";

    [JsonIgnore] public bool HasBorrowedPet => BorrowedCharacter?.Pet is not null;

    /// <summary>The named pet comes along, or the one the player has selected.</summary>
    public void InitPetCharacter(string? petId)
    {
        if (string.IsNullOrEmpty(petId))
        {
            PetCharacterId = PetCharacterModel?.Id ?? PetCharacterId;
            return;
        }

        PetCharacterSkin = S.PlayerModel.SkinsModel.GetSkin(petId);
        PetCharacterId = petId;
    }

    /// <summary>The pets of a whole team, as far as the player owns them.</summary>
    public void InitPetsForHordeEvent(IEnumerable<string>? petTeamMembers)
    {
        foreach (var id in petTeamMembers ?? [])
            if (S.PlayerModel.PetCharactersModel.Get(id) is { } pet)
                PetTeamMembers.Add(pet);
    }

    public void SetupPetCharacter()
    {
        if (!IsPetSelected)
            return;

        InitPetStatsCalculator();
        InitPetPerks();
        PetBaseDamage = PetCharacterStatsCalculator!.GetBaseDamage(includeWeapon: true);
        PetBaseAttackSpeed = PetCharacterStatsCalculator.GetStat(StatModifier.ModifierTypes.AttackSpeed);
    }

    /// <summary>Starts the pet's perks afresh.</summary>
    public void InitPetPerks()
    {
        PetPerks = [];
        PetCorePerkModel = new PetCorePerkModel();
        CollectPetPerks(PetCharacterModel, PetPerks, PetCorePerkModel);
    }

    /// <summary>What the pet has learned, and the perks among it that remember something.</summary>
    public void CollectPetPerks(PetCharacterItemModel? petItemModel, List<string> petPerks, PetCorePerkModel petCorePerkModel)
    {
        if (petItemModel?.SkillTreeModel is not { } tree)
            return;

        foreach (var node in tree.Learned)
        {
            if (tree.GetSkillTreeData(node)?.PerkEffect is not { } perk)
                continue;

            petPerks.Add(perk);
            if (petItemModel.Id == PetWithBanners)
            {
                petCorePerkModel.IsMasterBanneret |= perk == "MasterBanneret";
                petCorePerkModel.AddKnightBotPerkBanner(perk);
            }

            if (perk == "PupCup" && !IsArenaPvpMatch)
                petCorePerkModel.AddMerchantOfferPerk(perk);
        }
    }
}
