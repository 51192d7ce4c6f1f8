namespace Drovane.Embedded;

/// <summary>A channel's id tells whose it is: "3.group.." or "4.one.other.".</summary>
internal static class Channel
{
    private const int DirectType = 2;
    private const int GroupType = 3;

    public static string OfGroup(string groupId) => $"3.{groupId}..";

    public static string Build(string? sender, JsonNode? target, long? type) => type switch
    {
        GroupType => OfGroup(target.Id()),
        DirectType when sender is not null => $"4.{string.Join('.', new[] { sender, target.Id() }.Order(StringComparer.Ordinal))}.",
        _ => throw new Refusal(Code.Invalid, "Only groups and pairs have channels"),
    };

    public static string? GroupOf(string channelId) => channelId.Split('.') switch
    {
        ["3", var group, "", ""] => group,
        ["4", _, _, ""] => null,
        _ => throw new Refusal(Code.Invalid, "No channel has this id"),
    };

    public static string RequireAccess(string channelId, string userId, Groups groups) =>
        (GroupOf(channelId) is { } group ? groups.RankOf(group, userId) <= Rank.Member : channelId.Split('.').Contains(userId))
            ? channelId
            : throw new Refusal(Code.Invalid, "Not a member of this channel");
}
