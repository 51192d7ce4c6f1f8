/*
 * Turns the stored data of a snapshot into the models of a hero and what it carries, and builds a
 * snapshot the other way round from live models. The getters keep their result in a private field,
 * so changing a property after the first call has no effect on a model already made. A null model
 * is not kept, and the next call tries again. Init clears the hero, pet and equipment fields when
 * it replaces the data behind them, while CreateSynthetic fills those three with the models it is
 * given, so nothing is built for them.
 */
using Drovane.Model.Progression;

namespace Drovane.Social;

// The snapshot as the models that a run reads. Each is made when it is first needed.
public sealed partial class BorrowedCharacter
{
    /// <summary>
    /// The position here is the index in Equipments: 0 is the weapon, 5 the boots. Another order
    /// would put the items of stored snapshots into the wrong slots.
    /// </summary>
    private static readonly EquipmentType[] Slots =
    [
        EquipmentType.Weapon, EquipmentType.Armor, EquipmentType.GearLeft, EquipmentType.GearRight, EquipmentType.Gloves,
            EquipmentType.Boots,
    ];

    private CharacterItemModel? _characterItemModel;
    private PetCharacterItemModel? _petItemModel;
    private EquipmentModel? _equipmentModel;
    private KeepsakesModel? _keepsakesModel;
    private UpgradesModel? _upgradesModel;
    /// <summary>
    /// Nullable, so that a computed 0 is kept and told apart from a value not computed yet.
    /// </summary>
    private int? _superPerkWeightIncrease;

    public CharacterItemModel? GetCharacterItemModel() => _characterItemModel ??= CreateCharacter();

    public PetCharacterItemModel? GetPetCharacterItemModel() => _petItemModel ??= CreatePet();

    public EquipmentModel? GetEquipmentModel() => _equipmentModel ??= CreateEquipment();

    public KeepsakesModel? GetKeepsakesModel() => _keepsakesModel ??= CreateKeepsakes();

    /// <summary>
    /// Null or empty Upgrades gives null, not an empty model.
    /// </summary>
    public UpgradesModel? GetUpgradesModel() => _upgradesModel ??= Upgrades is not { Count: > 0 } upgrades ? null : new UpgradesModel
    {
        UpgradeModels = upgrades.ConvertAll(upgrade => new UpgradeItemModel(upgrade.Id, upgrade.Level)
        {
            MasteryLevel = upgrade.MasteryLevel, MasteryBoostLevel = upgrade.MasteryBoostLevel,
        }),
    };

    public int GetSuperPerkWeightIncrease() => _superPerkWeightIncrease ??= GetKeepsakesModel()?.GetSuperPerkWeightIncrease() ?? 0;

    /// <summary>Makes them all before a run, so that none is made in the middle of a fight.</summary>
    public void CreateModels()
    {
        GetCharacterItemModel();
        GetPetCharacterItemModel();
        GetEquipmentModel();
        GetKeepsakesModel();
        GetUpgradesModel();
        GetSuperPerkWeightIncrease();
    }

    /// <summary>A snapshot of the given hero, pet and equipment. Until it is saved it goes on reading these very models.</summary>
    /// <param name="loadout">Null for the set of equipment in use.</param>
    public static BorrowedCharacter CreateSynthetic(CharacterItemModel? characterItemModel, string? characterSkin,
        PetCharacterItemModel? petCharacterItemModel, string? petSkin, EquipmentModel? equipmentModel, string? equipmentSkin,
            int? loadout = null)
    {
        // The argument goes first, then the set in use, then 0: a null loadout with CurrentLoadout
        // 2 reads set 2.
        var set = loadout ?? equipmentModel?.CurrentLoadout ?? 0;
        // These are uids by slot, not items. Without an equipment model the list is empty, so the
        // lambda with equipmentModel! below never runs.
        var equipped = equipmentModel?.GetEquippedEquipments(set) ?? [];
        // -1 means no equipment model. The range check below turns it, or an index past the end of
        // the uids, into a null WeaponId.
        var weaponSlot = equipmentModel?.GetSlotIndex(EquipmentType.Weapon, needsToBeFree: false, set) ?? -1;
        return new BorrowedCharacter
        {
            CharacterId = characterItemModel?.Id,
            Character = characterItemModel is not { } hero ? null : new GuildMetadataCharacter
            {
                Id = hero.Id, Skin = characterSkin, Stars = hero.Stars, Level = hero.Level, Tree = hero.SkillTreeModel?.Learned.ToList(),
            },
            Pet = petCharacterItemModel is not { } pet ? null : new GuildMetaDataPet
            {
                Id = pet.Id, Skin = petSkin, Stars = pet.Stars, Level = pet.Level, Tree = pet.SkillTreeModel?.Learned.ToList(),
            },
            Equipments = equipped.ConvertAll(uid => equipmentModel!.GetEquipment(uid) is not { } item ? null
                : new GuildMetadataCharactersEquipmentItem { Id = item.Id, Rarity = item.Rarity, Level = item.Level }),
            WeaponId = weaponSlot < 0 || weaponSlot >= equipped.Count ? null : equipmentModel!.GetEquipment(equipped[weaponSlot])?.Id,
            EquipmentSkin = equipmentSkin,
            _characterItemModel = characterItemModel,
            _petItemModel = petCharacterItemModel,
            _equipmentModel = equipmentModel,
        };
    }

    /// <summary>
    /// The id comes from CharacterId and the rest from Character, so both must be there. A hero
    /// that the game data lacks still gets a model, with skill tree id 0.
    /// </summary>
    private CharacterItemModel? CreateCharacter()
    {
        if (Character is not { } hero || CharacterId is not { } id)
            return null;

        return new CharacterItemModel
        {
            Id = id, Level = hero.Level, Stars = hero.Stars,
            SkillTreeModel = new SkillTreeModel(S.GameData.GetCharacter(id)?.SkillTreeId ?? 0) { Learned = hero.Tree ?? [] },
        };
    }

    /// <summary>
    /// Gives no pet without a hero, so a null Character removes both. A pet without an id, as
    /// GetPet returns for an empty place, counts as none.
    /// </summary>
    private PetCharacterItemModel? CreatePet()
    {
        if (Character is null || Pet is not { Id: { Length: > 0 } id } pet)
            return null;

        return new PetCharacterItemModel
        {
            Id = id, Level = pet.Level, Stars = pet.Stars,
            SkillTreeModel = new PetSkillTreeModel(S.GameData.GetPetCharacter(id)?.SkillTreeId ?? 0) { Learned = pet.Tree ?? [] },
        };
    }

    private EquipmentModel? CreateEquipment()
    {
        if (Equipments is null)
            return null;

        var model = new EquipmentModel(Slots);
        // Entries beyond the six known slots are ignored.
        for (var slot = 0; slot < Math.Min(Equipments.Count, Slots.Length); slot++)
        {
            if (Equipments[slot] is not { Id: { Length: > 0 } id } item)
                continue;

            // The snapshot has no uids, so slot + 1 serves as one. With a weapon, an empty slot
            // and a gear, the weapon gets uid 1 in slot 0 and the gear uid 3 in slot 2; slot 1
            // stays empty.
            model.EquipmentItems.Add(new EquipmentItemModel(slot + 1, id, item.Rarity) { Level = item.Level });
            model.Equip(slot + 1, slot, model.CurrentLoadout);
        }

        return model;
    }

    private KeepsakesModel? CreateKeepsakes()
    {
        if (Keepsakes is not { Count: > 0 })
            return null;

        var model = new KeepsakesModel();
        model.Items.AddRange(Keepsakes.Select(keepsake => new KeepsakeItemModel
            { Id = keepsake.Id, Level = keepsake.Level, Stars = keepsake.Stars }));
        return model;
    }
}
