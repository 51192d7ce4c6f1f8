using Drovane.Data;
using Drovane.Model.Progression;
using Drovane.Model.Run;

namespace Drovane.Social;

// Snapshots for the arena: the player's own, a made-up one, and what is accepted of another player's.
public sealed partial class BorrowedCharacter
{
    private const int MostStars = 10;
    private const int HighestLevel = 100;
    private const int HighestDummyRarity = 7;

    public static BorrowedCharacter CreateArenaSnapshot(CharacterItemModel? characterItemModel, string? characterSkin,
        PetCharacterItemModel? petCharacterItemModel, string? petSkin, EquipmentModel? equipmentModel, string? equipmentSkin,
            int? loadout = null)
    {
        var snapshot = CreateSynthetic(characterItemModel, characterSkin, petCharacterItemModel, petSkin, equipmentModel, equipmentSkin,
            loadout);
        PopulateAccountWideBonuses(snapshot, characterItemModel?.Id);
        snapshot.PlayerName = S.PlayerModel.PlayerName;
        return snapshot;
    }

    /// <summary>The player's hero as its own, nameless opponent.</summary>
    public static BorrowedCharacter CreateArenaMirror(CharacterItemModel? characterItemModel, string? characterSkin,
        PetCharacterItemModel? petCharacterItemModel, string? petSkin, EquipmentModel? equipmentModel, string? equipmentSkin)
    {
        var mirror = CreateArenaSnapshot(characterItemModel, characterSkin, petCharacterItemModel, petSkin, equipmentModel, equipmentSkin);
        mirror.PlayerName = null;
        return mirror;
    }

    /// <summary>Any hero, about as strong as the given one. It has a pet if the player has.</summary>
    public static BorrowedCharacter CreateRandomDummy(CharacterItemModel? referenceCharacter, PetCharacterItemModel? referencePet)
    {
        var row = AnyOf(S.GameData.Characters);
        var level = referenceCharacter?.Level ?? 1;
        var hero = new CharacterItemModel
        {
            Id = row.Id,
            Level = Math.Min(JitterLevel(level), HighestLevel),
            Stars = Math.Min(JitterStars(referenceCharacter?.Stars ?? 0), StarCap(row)),
            SkillTreeModel = new SkillTreeModel(row.SkillTreeId),
        };
        GauntletHelpers.MaxOutSkillTree(hero.SkillTreeModel, hero.Stars);
        var dummy = CreateSynthetic(hero, null, CreateDummyPet(referencePet), null, CreateDummyEquipment(level), null);
        PopulateAccountWideBonuses(dummy, hero.Id);
        return dummy;
    }

    /// <summary>Gives the snapshot all that the player's other heroes, pets and collections add.</summary>
    public static void PopulateAccountWideBonuses(BorrowedCharacter snapshot, string? excludeCharacterId)
    {
        var player = S.PlayerModel;
        snapshot.Upgrades = player.UpgradesModel.UpgradeModels.ConvertAll(upgrade => new UpgradeSnapshot
        {
            Id = upgrade.Id, Level = upgrade.Level, MasteryLevel = upgrade.MasteryLevel, MasteryBoostLevel = upgrade.MasteryBoostLevel,
        });
        snapshot.Keepsakes = player.KeepsakesModel.Items is { Count: > 0 } keepsakes
            ? keepsakes.ConvertAll(keepsake => new KeepsakeSnapshot { Id = keepsake.Id, Level = keepsake.Level, Stars = keepsake.Stars })
            : null;
        snapshot._keepsakesModel = player.KeepsakesModel;
        snapshot._upgradesModel = player.UpgradesModel;
        snapshot.ArsenalBonus = player.EquipmentModel.GetArsenalBonus();
        snapshot.WardrobeAttackBonus = player.SkinsModel.GetWardrobeBonus(SkinBoostType.Attack);
        snapshot.WardrobeHpBonus = player.SkinsModel.GetWardrobeBonus(SkinBoostType.Health);
        snapshot.PetBonusHp = DrovaneStatsCalculator.ComputePetBonusHp();
        snapshot.PetBonusDamage = DrovaneStatsCalculator.ComputePetBonusDamage();
        snapshot.HeroPromotionBonuses = Resolve(DrovaneStatsCalculator.ComputeAllHeroesCharacterPromotionBonuses(excludeCharacterId));
        snapshot.SkillTreeBonuses = Resolve(DrovaneStatsCalculator.ComputeAllHeroesSkillTreeBonuses());
        snapshot.PetPromotionBonuses = snapshot.Pet?.Id is { Length: > 0 } pet
            ? Resolve(DrovanePetStatsCalculator.ComputeAllPetsPromotionBonusesResolved(pet))
            : null;
    }

    public static int JitterLevel(int reference) => Math.Max(1, reference + Roll(-12, 6));

    public static int JitterStars(int reference) => Math.Max(0, reference + Roll(-2, 1));

    /// <summary>The lowest rarity whose equipment can reach that level.</summary>
    public static int GetMinRarityForLevel(GameData gameData, int level) =>
        gameData.EquipmentRarities.Where(row => row.MaxLevel >= level).Min(row => (int?)row.Rarity)
        ?? gameData.EquipmentRarities.Max(row => (int?)row.Rarity) ?? 0;

    /// <summary>Drops what our tables don't know and bounds the rest. False when no hero is left to fight.</summary>
    public bool FitToGameData()
    {
        var data = S.GameData;
        if (Character is not { } hero || data.GetCharacter(CharacterId) is not { } row)
            return false;

        hero.Id = row.Id;
        hero.Level = Math.Clamp(hero.Level, 1, HighestLevel);
        hero.Stars = Math.Clamp(hero.Stars, 0, StarCap(row));
        hero.Skin = KnownSkin(hero.Skin, row.Id);
        FitPet();
        Equipments = Equipments?.Zip(Slots, FitItem).ToList();
        WeaponId = Equipments?.FirstOrDefault()?.Id;
        EquipmentSkin = KnownSkin(EquipmentSkin, WeaponId);
        Upgrades?.RemoveAll(upgrade => upgrade is null || upgrade.Level < 0 || data.GetUpgradeData(upgrade.Id, 1) is null);
        Keepsakes?.RemoveAll(keepsake => keepsake is not { Level: >= 0, Stars: >= 0 and <= MostStars }
            || data.GetKeepsake(keepsake.Id) is null);
        foreach (var bonuses in new[] { HeroPromotionBonuses, SkillTreeBonuses, PetPromotionBonuses })
            bonuses?.RemoveAll(bonus => bonus is null || !Enum.IsDefined(bonus.ModifierType) || !Enum.IsDefined(bonus.OperationType));
        return true;
    }

    private void FitPet()
    {
        if (Pet is not { } pet || S.GameData.GetPetCharacter(pet.Id) is not { } row)
        {
            Pet = null;
            return;
        }

        pet.Level = Math.Clamp(pet.Level, 1, HighestLevel);
        pet.Stars = Math.Clamp(pet.Stars, 0, StarCap(row.BaseDamage, row.DamageGain));
        pet.Skin = KnownSkin(pet.Skin, row.Id);
    }

    private static GuildMetadataCharactersEquipmentItem? FitItem(GuildMetadataCharactersEquipmentItem? item, EquipmentType slot)
    {
        if (item is null || S.GameData.GetEquipment(item.Id) is not { } row || !Fits(row, slot))
            return null;

        item.Rarity = Math.Clamp(item.Rarity, 0, GetMinRarityForLevel(S.GameData, int.MaxValue));
        item.Level = Math.Clamp(item.Level, 1, LevelCap(item.Rarity));
        return item;
    }

    private static PetCharacterItemModel? CreateDummyPet(PetCharacterItemModel? reference)
    {
        if (reference is null || S.GameData.PetCharacters.Count == 0)
            return null;

        var row = AnyOf(S.GameData.PetCharacters);
        var pet = new PetCharacterItemModel
        {
            Id = row.Id,
            Level = Math.Min(JitterLevel(reference.Level), HighestLevel),
            Stars = Math.Min(JitterStars(reference.Stars), StarCap(row.BaseDamage, row.DamageGain)),
            SkillTreeModel = new PetSkillTreeModel(row.SkillTreeId),
        };
        GauntletHelpers.MaxOutPetSkillTree(pet.SkillTreeModel, pet.Stars);
        return pet;
    }

    private static EquipmentModel CreateDummyEquipment(int level)
    {
        var spread = S.GameData.GetConfig("ArenaPvP.Dummy.RaritySpread", 6);
        var rarity = Math.Min(HighestDummyRarity, GetMinRarityForLevel(S.GameData, level) + Roll(0, spread));
        var model = new EquipmentModel(Slots);
        foreach (var (slot, type) in Slots.Index())
        {
            if (S.GameData.Equipments.FindAll(row => Fits(row, type)) is not { Count: > 0 } rows)
                continue;

            model.EquipmentItems.Add(new EquipmentItemModel(slot + 1, AnyOf(rows).Id,
                rarity) { Level = Math.Min(JitterLevel(level), LevelCap(rarity)) });
            model.Equip(slot + 1, slot, model.CurrentLoadout);
        }

        return model;
    }

    private static bool Fits(EquipmentData row, EquipmentType slot) =>
        row.Type == slot || (row.Type == EquipmentType.Gear && slot is EquipmentType.GearLeft or EquipmentType.GearRight);

    private static string? KnownSkin(string? skin, string? ownerId) =>
        skin is not null && S.GameData.GetSkin(skin, ownerId) is not null ? skin : null;

    private static int LevelCap(int rarity) => S.GameData.EquipmentRarities.Find(row => row.Rarity == rarity)?.MaxLevel ?? int.MaxValue;

    private static int StarCap(CharacterData row) => StarCap(row.BaseHitPoints, row.HPGain, row.BaseDamage, row.DamageGain);

    private static int StarCap(params List<int>[] valuesByStars) => Math.Clamp(valuesByStars.Min(values => values.Count) - 1, 0, MostStars);

    private static List<ResolvedModifier> Resolve(List<StatModifier> modifiers) => modifiers.ConvertAll(modifier => new ResolvedModifier
    {
        ModifierType = modifier.ModifierType, Value = modifier.Value, OperationType = modifier.OperationType,
            TargetType = modifier.TargetType,
    });

    private static T AnyOf<T>(List<T> rows) => rows[Roll(0, rows.Count - 1)];

    private static int Roll(int least, int most) => Rng.Range(least, most + 1);
}
