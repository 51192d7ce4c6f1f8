using Drovane.Model;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Drovane.Services;

/// <summary>What the game uses of the answer that the server got when it looked up where a player is.</summary>
internal sealed class MainResponse
{
    [JsonProperty("country_code")] public string? CountryCode { get; set; }

    [JsonProperty("region_code")] public string? RegionCode { get; set; }

    [JsonProperty("location")] public LocationResponse? Location { get; set; }

    /// <summary>The stored object holds the answer under "json", as a text or as an object.</summary>
    public static MainResponse? Parse(string stored) =>
        JsonSerialization.DeserializeObject<JObject>(stored)?["json"] is { Type: not JTokenType.Null } answer
            ? JsonSerialization.DeserializeObject<MainResponse>(answer.ToString())
            : null;

    public void CopyTo(PlayerModel player)
    {
        S.Log.Info("Country code " + CountryCode);
        S.Log.Info("Region code " + RegionCode);
        player.CountryCode = CountryCode;
        player.RegionCode = RegionCode;
        player.CountryFlagEmoji = Location?.CountryFlagEmoji;
    }
}

internal sealed class LocationResponse
{
    [JsonProperty("country_flag_emoji")] public string? CountryFlagEmoji { get; set; }
}
