namespace Drovane.Social;

/// <summary>What a player is in a guild, numbered as the server does.</summary>
public enum GuildPlayerState
{
    None = -1,
    Superadmin = 0,
    Admin = 1,
    Member = 2,
    JoinRequest = 3,
}

public enum GuildType
{
    AnyoneCanJoin = 0,
    RequestToJoin = 1,
}

public static class GuildPlayerStates
{
    public static bool IsMember(this GuildPlayerState state) => state is >= GuildPlayerState.Superadmin and <= GuildPlayerState.Member;
}
