using Newtonsoft.Json;

namespace Drovane.Model.Progression;

// Other players read these from the public profile.

public sealed class PlayerModelCharacterMetadata
{
    [JsonProperty("I")] public string Id { get; set; } = "";

    [JsonProperty("S")] public int Stars { get; set; }

    [JsonProperty("L")] public int Level { get; set; }
}

public sealed class PlayerModelPetMetadata
{
    [JsonProperty("PI")] public string Id { get; set; } = "";

    [JsonProperty("PS")] public int Stars { get; set; }

    [JsonProperty("PL")] public int Level { get; set; }
}
