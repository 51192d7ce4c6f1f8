using Drovane.Data;
using Drovane.Model.Progression;

namespace Drovane.Model.Run;

// Chosen things get the best levels and stars that the player has anywhere.
public static partial class GauntletHelpers
{
    private static readonly EquipmentType[] LoadoutSlots =
    [
        EquipmentType.Weapon, EquipmentType.Armor, EquipmentType.GearLeft, EquipmentType.GearRight, EquipmentType.Gloves,
            EquipmentType.Boots,
    ];

    public static CharacterItemModel GetPlaceholderCharacter() =>
        CreateCharacter(PlaceholderCharacterId, S.GameData.GetCharacter(PlaceholderCharacterId));

    /// <summary>The placeholder without a slot. Null for a hero that the game doesn't know.</summary>
    public static CharacterItemModel? CreateCharacterForState(GauntletSlotStateModel? slot) => slot is null ? GetPlaceholderCharacter()
        : S.GameData.GetCharacter(slot.ItemId) is { } row ? CreateCharacter(row.Id, row) : null;

    public static PetCharacterItemModel? CreatePetForState(GauntletSlotStateModel? slot)
    {
        if (S.GameData.GetPetCharacter(slot?.ItemId) is not { } row)
            return null;

        var own = S.PlayerModel.PetCharactersModel.Items;
        var pet = new PetCharacterItemModel
        {
            Id = row.Id,
            Level = own.Select(one => one.Level).DefaultIfEmpty(1).Max(),
            Stars = Math.Max(row.StartStar, own.Select(one => one.Stars).DefaultIfEmpty().Max()),
            SkillTreeModel = new PetSkillTreeModel(row.SkillTreeId),
        };
        MaxOutPetSkillTree(pet.SkillTreeModel, pet.Stars);
        return pet;
    }

    /// <summary>Learns all that the stars allow, from the root up.</summary>
    public static void MaxOutSkillTree(SkillTreeModel tree, int stars)
    {
        foreach (var row in S.GameData.SkillTrees.Where(row => row.Id == tree.SkillTreeId
            && row.StarNeeded <= stars).OrderBy(row => row.Level))
            if (tree.CanLearn(row.Level, row.Index))
                tree.Learn(row.Level, row.Index);
    }

    public static void MaxOutPetSkillTree(PetSkillTreeModel tree, int stars)
    {
        foreach (var row in S.GameData.PetSkillTrees.Where(row => row.Id == tree.SkillTreeId
            && row.StarNeeded <= stars).OrderBy(row => row.Level))
            if (tree.CanLearn(row.Level, row.Index))
                tree.Learn(row.Level, row.Index);
    }

    public static int GetHighestCharacterStars() => S.PlayerModel.CharactersModel.Items.Select(hero => hero.Stars).DefaultIfEmpty().Max();

    private static EquipmentModel CreateEmptyEquipmentModel() => new(LoadoutSlots)
    {
        AdvertiseInChatModel = S.PlayerModel.EquipmentModel.AdvertiseInChatModel,
    };

    private static EquipmentModel CreateEquipmentModelFromSlots(List<GauntletSlotStateModel> slots)
    {
        var model = CreateEmptyEquipmentModel();
        foreach (var slot in slots.Where(slot => IsEquipmentSlot(slot.SlotType)).OrderBy(slot => slot.SlotType))
        {
            var (level, rarity) = GetEquipmentProgression(slot.SlotType);
            var item = new EquipmentItemModel(model.EquipmentItems.Count + 1, slot.ItemId ?? "", rarity) { Level = level };
            model.EquipmentItems.Add(item);
            var type = slot.SlotType is GauntletSlotType.GearLeft or GauntletSlotType.GearRight
                ? S.GameData.GetEquipment(slot.ItemId)?.Type
                : null;
            model.Equip(item.Uid, model.FindTargetSlotIndex(type ?? GetSlotEquipmentType(slot.SlotType)));
        }

        return model;
    }

    private static CharacterItemModel CreateCharacter(string id, CharacterData? row)
    {
        var hero = new CharacterItemModel
        {
            Id = id,
            Level = S.PlayerModel.CharactersModel.Items.Select(one => one.Level).DefaultIfEmpty(1).Max(),
            Stars = Math.Max(row?.StartStar ?? 0, GetHighestCharacterStars()),
            SkillTreeModel = new SkillTreeModel(row?.SkillTreeId ?? 0),
        };
        MaxOutSkillTree(hero.SkillTreeModel, hero.Stars);
        return hero;
    }

    // Each the best on its own, perhaps of two different pieces.
    public static (int Level, int Rarity) GetEquipmentProgression(GauntletSlotType slotType)
    {
        var fitting = S.PlayerModel.EquipmentModel.EquipmentItems
            .Where(item => S.GameData.GetEquipment(item.Id) is { } row && CanEquipmentFitSlot(slotType, row.Type)).ToList();
        return fitting.Count == 0 ? (1, 0) : (fitting.Max(item => item.Level), fitting.Max(item => item.Rarity));
    }

    private static bool CanEquipmentFitSlot(GauntletSlotType slotType, EquipmentType type) =>
        type == GetSlotEquipmentType(slotType) || slotType switch
    {
        GauntletSlotType.GearLeft or GauntletSlotType.GearRight => type == EquipmentType.Gear,
        GauntletSlotType.Gloves => type == EquipmentType.GlovesPremium,
        GauntletSlotType.Boots => type == EquipmentType.BootsPremium,
        _ => false,
    };

    private static EquipmentType GetSlotEquipmentType(GauntletSlotType slotType) => LoadoutSlots[(int)slotType];
}
