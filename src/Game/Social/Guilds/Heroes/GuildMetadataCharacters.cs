/*
 * Holds the record that a guild member shares and picks one loadout out of it. The borrower sets
 * CurrentLoadout, then BorrowedCharacter.Init reads equipment, pet and skin through the getters,
 * which all go by that index.
 */
using Newtonsoft.Json;
using Loadout = System.Collections.Generic.List<Drovane.Social.GuildMetadataCharactersEquipmentItem?>;

namespace Drovane.Social;

/// <summary>All that one member lends: his heroes, and four loadouts with their pets.</summary>
public sealed class GuildMetadataCharacters
{
    /// <summary>
    /// The setter also runs when JSON is read, so the name is kept only in its translated form.
    /// </summary>
    [JsonProperty("N")] public string? PlayerName { get; set => field = StaffNames.Translate(value); }

    [JsonProperty("C"), JsonConverter(typeof(LuaEmptyArrayConverter))] public List<GuildMetadataCharacter?>? Characters { get; set; }

    /// <summary>
    /// The position is the loadout index, counted from zero.
    /// </summary>
    [JsonProperty("PET"), JsonConverter(typeof(LuaEmptyArrayConverter))] public List<GuildMetaDataPet?>? Pets { get; set; }

    /// <summary>
    /// Loadout 0; the numbered properties are one ahead of the index, so Equipments2 is loadout 1.
    /// </summary>
    [JsonProperty("E"), JsonConverter(typeof(LuaEmptyArrayConverter))] public Loadout? Equipments { get; set; }

    [JsonProperty("E2"), JsonConverter(typeof(LuaEmptyArrayConverter))] public Loadout? Equipments2 { get; set; }

    [JsonProperty("E3"), JsonConverter(typeof(LuaEmptyArrayConverter))] public Loadout? Equipments3 { get; set; }

    [JsonProperty("E4"), JsonConverter(typeof(LuaEmptyArrayConverter))] public Loadout? Equipments4 { get; set; }

    [JsonProperty("ES")] public string? EquipmentSkin { get; set; }

    [JsonProperty("ES2")] public string? EquipmentSkin2 { get; set; }

    [JsonProperty("ES3")] public string? EquipmentSkin3 { get; set; }

    [JsonProperty("ES4")] public string? EquipmentSkin4 { get; set; }

    [JsonProperty("LN"), JsonConverter(typeof(LuaEmptyArrayConverter))] public List<string?>? LoadoutNames { get; set; }

    /// <summary>The one that the borrower has picked.</summary>
    [JsonIgnore] public int CurrentLoadout { get; set; }

    public GuildMetadataCharacter? GetCharacter(string? id) => Characters?.Find(hero => hero?.Id == id);

    /// <summary>In slot order, and always with a weapon.</summary>
    public Loadout GetEquipments()
    {
        // A set without a weapon gets the start weapon at level 1 in place of its first entry:
        // null and an armor become start weapon and armor, and an empty set becomes the start
        // weapon alone. That makes a new list; otherwise the record's own list is returned.
        var items = Choose(Equipments, Equipments2, Equipments3, Equipments4) ?? [];
        return items is [{ Id: not null }, ..] ? items
            : [new() { Id = S.GameData.GetConfig("Player.StartWeapon", ""), Level = 1 }, .. items.Skip(1)];
    }

    public GuildMetaDataPet GetPet() => Pets?.ElementAtOrDefault(CurrentLoadout) ?? new();

    public string? GetEquipmentSkin() => Choose(EquipmentSkin, EquipmentSkin2, EquipmentSkin3, EquipmentSkin4);

    /// <summary>
    /// An index outside 0 to 3 falls back to the first loadout: 4 gives byLoadout[0].
    /// </summary>
    private T Choose<T>(params T[] byLoadout) => byLoadout[CurrentLoadout is >= 0 and < 4 ? CurrentLoadout : 0];
}
