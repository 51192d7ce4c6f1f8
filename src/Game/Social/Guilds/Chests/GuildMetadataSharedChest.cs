using Newtonsoft.Json;

namespace Drovane.Social;

/// <summary>One chest that a guild fills. Its event's id and its start name it.</summary>
public sealed class GuildMetadataSharedChest
{
    public string Id { get; set; } = "";

    public long Start { get; set; }

    public long End { get; set; }

    /// <summary>By member.</summary>
    public Dictionary<string, long>? Scores { get; set; }

    [JsonConverter(typeof(LuaEmptyArrayConverter))] public List<string>? Collected { get; set; }

    private static string OwnId => S.Nakama?.UserId ?? "";

    public long GetTotalScore() => Scores?.Values.Sum(score => Math.Clamp(score, 0, int.MaxValue)) ?? 0;

    /// <summary>
    /// Also when the server has noted it as collected, but the game was closed or the answer lost before it was paid. The guild that he
    /// joins next has a chest of the same name, which owes him nothing.
    /// </summary>
    public bool CanCollect() => End > 0 && End < ModelTimeHelpers.GetTimeNow()
        && (Collected?.Contains(OwnId) != true || (HasLocalPlayerScore() && S.PlayerModel.GuildModel.IsClaimingChest(Id, Start)));

    public void Collect() => (Collected ??= []).Add(OwnId);

    public bool HasLocalPlayerScore() => Scores?.ContainsKey(OwnId) ?? false;

    public long GetLocalPlayerScore() => Scores?.GetValueOrDefault(OwnId) ?? 0;

    public void SetLocalPlayerScore(long score) => (Scores ??= [])[OwnId] = score;
}
