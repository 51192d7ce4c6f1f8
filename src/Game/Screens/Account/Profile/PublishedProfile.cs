using Drovane.Model;
using Drovane.Model.Run;
using Drovane.Social;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Drovane.Screens.Account;

/// <summary>What a player's game tells others about them. It comes from a stranger's machine, so nothing in it is trusted.</summary>
public sealed record PublishedProfile
{
    public string? Name { get; init; }
    [JsonRequired] public int Level { get; init; }
    public List<Badge> Badges { get; init; } = [];
    public string? BadgeShown { get; init; }
    [JsonRequired] public long Attack { get; init; }
    [JsonRequired] public long Hp { get; init; }
    [JsonRequired] public string CurrentCharacter { get; init; } = "";
    public int CharacterLevel { get; init; } = 1;
    public int CharacterStars { get; init; } = 1;
    [JsonRequired] public List<Item> Equipment { get; init; } = [];
    public string? EqSkin { get; init; }
    public string? ChSkin { get; init; }
    [JsonRequired] public int UpgradesNumber { get; init; }
    [JsonRequired] public List<Upgrade> Upgrades { get; init; } = [];
    public Dictionary<string, EventScores?> LiveEvents { get; init; } = [];
    public List<Hero> Characters { get; init; } = [];
    public string? CurrentPet { get; init; }
    public int PetLevel { get; init; }
    public int PetStars { get; init; }
    public List<Pet> Pets { get; init; } = [];

    private bool HasGaps => Badges.Concat<object?>(Equipment).Concat(Upgrades).Concat(Characters).Concat(Pets).Contains(null);

    /// <summary>Null if the account's metadata holds none, or a broken one.</summary>
    public static PublishedProfile? Read(string? metadata)
    {
        try
        {
            var reader = new JsonSerializer { ContractResolver = QuickStartResolver.Plain, NullValueHandling = NullValueHandling.Ignore };
            var summary = JObject.Parse(metadata ?? "")[PlayerModel.PlayerProfileMetadataPath] as JObject;
            return summary?.ToObject<PublishedProfile>(reader) is { HasGaps: false } profile ? profile : null;
        }
        catch (Exception error) when (error is JsonException or OverflowException or FormatException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>Of a member who publishes none, as the hotel's staff do: from the best hero whom he lends his guild.</summary>
    public static PublishedProfile? OfMember(IGuild? guild, string playerId)
    {
        var lent = guild?.Metadata.GetPlayerCharacters(playerId);
        if (guild?.GetMemberByPlayerId(playerId) is not { } member || lent?.Characters?.MaxBy(hero => hero?.Level) is not { } best
            || new BorrowedCharacter(best.Id, lent, playerId) is not { Character: { } hero } loan)
            return null;

        var stats = new DrovaneStatsCalculator();
        stats.RebuildForGuildCharacter(loan);
        return new()
        {
            Name = member.Name, Level = member.Power, Attack = stats.GetShotDamage(), Hp = stats.GetStartHitPoints(),
            CurrentCharacter = hero.Id, CharacterLevel = hero.Level, CharacterStars = hero.Stars, ChSkin = hero.Skin,
            Equipment = [.. (loan.Equipments ?? []).Select(item => new Item(item?.Id, item?.Rarity ?? 0, item?.Level ?? 1))],
            EqSkin = loan.EquipmentSkin,
            Characters = [.. lent.Characters.OfType<GuildMetadataCharacter>().Select(one => new Hero(one.Id, one.Stars, one.Level))],
            CurrentPet = loan.Pet?.Id, PetLevel = loan.Pet?.Level ?? 0, PetStars = loan.Pet?.Stars ?? 0,
            Pets = loan.Pet is { Id: { } petId } pet ? [new(petId, pet.Stars, pet.Level)] : [],
        };
    }

    public sealed record Badge([property: JsonProperty(Required = Required.Always)] string Id, int Number);

    /// <summary>Without an id it is an empty slot.</summary>
    public sealed record Item(string? Id, int Rarity, int Level);

    public sealed record Upgrade([property: JsonProperty(Required = Required.Always)] string Id, int Level, int MasteryLevel);

    public sealed record EventScores(Dictionary<string, long>? BestCharactersScore);

    public sealed record Hero([property: JsonProperty("I", Required = Required.Always)] string Id, [property: JsonProperty("S")] int Stars,
        [property: JsonProperty("L")] int Level);

    public sealed record Pet([property: JsonProperty("PI", Required = Required.Always)] string Id, [property: JsonProperty("PS")] int Stars,
        [property: JsonProperty("PL")] int Level);
}
