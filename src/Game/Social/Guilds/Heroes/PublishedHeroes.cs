using Newtonsoft.Json;

namespace Drovane.Social;

// What guild members see of each other's heroes, pets and equipment.

public sealed class GuildMetadataCharacter
{
    [JsonProperty("I")] public string Id { get; set; } = "";

    [JsonProperty("SK")] public string? Skin { get; set; }

    [JsonProperty("S")] public int Stars { get; set; }

    [JsonProperty("L")] public int Level { get; set; }

    /// <summary>Nodes learned in the skill tree.</summary>
    [JsonProperty("T"), JsonConverter(typeof(LuaEmptyArrayConverter))] public List<int>? Tree { get; set; }
}

public sealed class GuildMetaDataPet
{
    [JsonProperty("PI")] public string? Id { get; set; }

    [JsonProperty("PSK")] public string? Skin { get; set; }

    [JsonProperty("PS")] public int Stars { get; set; }

    [JsonProperty("PL")] public int Level { get; set; }

    /// <summary>Nodes learned in the skill tree.</summary>
    [JsonProperty("PTX"), JsonConverter(typeof(LuaEmptyArrayConverter))] public List<int>? Tree { get; set; }
}

public sealed class GuildMetadataCharactersEquipmentItem
{
    [JsonProperty("I")] public string? Id { get; set; }

    [JsonProperty("R")] public int Rarity { get; set; }

    [JsonProperty("L")] public int Level { get; set; }
}
