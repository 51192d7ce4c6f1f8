/*
 * Holds a hero and its belongings as plain data that is stored as JSON under short keys. The data
 * comes from JSON, from Init with a guild member's record, or from CreateSynthetic with live
 * models. The getters in the other half of the class then build models from it, so the properties
 * should be complete before the first of those calls. Small snapshot types hold the upgrades,
 * keepsakes and modifiers in the same plain form.
 */
using Drovane.Model.Run;
using Newtonsoft.Json;

namespace Drovane.Social;

/// <summary>Another player's hero with all it carries, as it was when it was borrowed or met in the arena.</summary>
public sealed partial class BorrowedCharacter
{
    [JsonProperty("PN")] public string? PlayerName { get; set; }

    [JsonProperty("PI")] public string? PlayerId { get; set; }

    /// <summary>
    /// CreateCharacter takes the id from here and not from Character.Id, so a snapshot without it
    /// gives no hero model.
    /// </summary>
    [JsonProperty("CI")] public string? CharacterId { get; set; }

    /// <summary>
    /// Null makes both the hero model and the pet model null; Equipments is still read without it.
    /// </summary>
    [JsonProperty("C")] public GuildMetadataCharacter? Character { get; set; }

    /// <summary>In slot order; null for an empty slot.</summary>
    [JsonProperty("E"), JsonConverter(typeof(LuaEmptyArrayConverter))]
    public List<GuildMetadataCharactersEquipmentItem?>? Equipments { get; set; }

    [JsonProperty("W")] public string? WeaponId { get; set; }

    [JsonProperty("ES")] public string? EquipmentSkin { get; set; }

    [JsonProperty("PT")] public GuildMetaDataPet? Pet { get; set; }

    [JsonProperty("UP"), JsonConverter(typeof(LuaEmptyArrayConverter))] public List<UpgradeSnapshot>? Upgrades { get; set; }

    [JsonProperty("KP"), JsonConverter(typeof(LuaEmptyArrayConverter))] public List<KeepsakeSnapshot>? Keepsakes { get; set; }

    /// <summary>
    /// Init and CreateSynthetic set neither this nor the bonuses below, so they stay null unless
    /// JSON or a caller fills them.
    /// </summary>
    [JsonProperty("AB")] public int? ArsenalBonus { get; set; }

    [JsonProperty("WAB")] public int? WardrobeAttackBonus { get; set; }

    [JsonProperty("WHB")] public int? WardrobeHpBonus { get; set; }

    [JsonProperty("PHB")] public int? PetBonusHp { get; set; }

    [JsonProperty("PDB")] public int? PetBonusDamage { get; set; }

    [JsonProperty("HPB"), JsonConverter(typeof(LuaEmptyArrayConverter))] public List<ResolvedModifier>? HeroPromotionBonuses { get; set; }

    [JsonProperty("SB"), JsonConverter(typeof(LuaEmptyArrayConverter))] public List<ResolvedModifier>? SkillTreeBonuses { get; set; }

    [JsonProperty("PPB"), JsonConverter(typeof(LuaEmptyArrayConverter))] public List<ResolvedModifier>? PetPromotionBonuses { get; set; }

    public BorrowedCharacter() { }

    public BorrowedCharacter(string characterId, GuildMetadataCharacters? metadataCharacters, string playerId) =>
        Init(characterId, metadataCharacters, playerId);

    /// <summary>A loan, with the loadout that is picked in the member's record.</summary>
    public void Init(string characterId, GuildMetadataCharacters? metadataCharacters, string playerId)
    {
        // A null record leaves everything but the two ids null. CurrentLoadout must be set on the
        // record before this call, since the getters below choose by it.
        PlayerName = metadataCharacters?.PlayerName;
        PlayerId = playerId;
        CharacterId = characterId;
        Character = metadataCharacters?.GetCharacter(characterId);
        Equipments = metadataCharacters?.GetEquipments();
        // With a record this is not null even when the loadout has no pet: it is then a pet with a
        // null Id, which CreatePet turns into null.
        Pet = metadataCharacters?.GetPet();
        EquipmentSkin = metadataCharacters?.GetEquipmentSkin();
        WeaponId = Equipments is [var weapon, _, ..] ? weapon?.Id : null;
        (_characterItemModel, _petItemModel) = (null, null);
        // The getters would otherwise go on returning the models of the previous loan when Init is
        // called again on the same object.
        _equipmentModel = null;
        if (!FitToGameData())
            Character = null;
    }

    /// <summary>
    /// Works on a half-filled snapshot: a null list prints nothing after its name, an empty one
    /// prints 0.
    /// </summary>
    public override string ToString() => $"BorrowedCharacter[PlayerId={PlayerId}, CharacterId={CharacterId}, Stars={Character?.Stars}, "
        + $"Level={Character?.Level}, PetId={Pet?.Id}, WeaponId={WeaponId}, EquipmentSkin={EquipmentSkin}, Equipments=["
        + (Equipments is null ? "none"
        : string.Join(", ", Equipments.Select(item => item is null ? "empty" : $"{item.Id} (Lv {item.Level}, {item.Rarity})")))
        + $"], Upgrades={Upgrades?.Count}, Keepsakes={Keepsakes?.Count}, "
        + $"ArsenalBonus={ArsenalBonus}, WardrobeAttackBonus={WardrobeAttackBonus}, "
        + $"WardrobeHpBonus={WardrobeHpBonus}, PetBonusHp={PetBonusHp}, PetBonusDamage={PetBonusDamage}, "
        + $"HeroPromotionBonuses={HeroPromotionBonuses?.Count}, SkillTreeBonuses={SkillTreeBonuses?.Count}]";
}

/// <summary>
/// GetUpgradesModel makes one UpgradeItemModel from each entry, mastery values included.
/// </summary>
public sealed class UpgradeSnapshot
{
    [JsonProperty("I")] public string Id { get; set; } = "";

    [JsonProperty("L")] public int Level { get; set; }

    [JsonProperty("M")] public int MasteryLevel { get; set; }

    [JsonProperty("B")] public int MasteryBoostLevel { get; set; }
}

/// <summary>
/// CreateKeepsakes copies entries one for one and doesn't look for duplicate ids.
/// </summary>
public sealed class KeepsakeSnapshot
{
    [JsonProperty("I")] public string Id { get; set; } = "";

    [JsonProperty("L")] public int Level { get; set; }

    [JsonProperty("S")] public int Stars { get; set; }
}

public sealed class ResolvedModifier
{
    [JsonProperty("T")] public StatModifier.ModifierTypes ModifierType { get; set; }

    [JsonProperty("V")] public int Value { get; set; }

    [JsonProperty("O")] public StatModifier.OperationTypes OperationType { get; set; }

    [JsonProperty("G")] public StatModifier.TargetTypes TargetType { get; set; }

    /// <summary>
    /// Makes a new StatModifier at each call, so the stored entry is not shared with the caller.
    /// </summary>
    public StatModifier ToStatModifier() => new(ModifierType, Value, OperationType, TargetType);
}
