using Nakama;

namespace Drovane.Social;

/// <summary>A guild. Its name and description were typed by a player.</summary>
public interface IGuild
{
    string Id { get; }

    string Name { get; }

    string Description { get; }

    string Region { get; set; }

    /// <summary>The parts and colours of its emblem, as one text.</summary>
    string Emblem { get; }

    GuildType GuildType { get; }

    int NumberMembers { get; set; }

    int NumberMembersOnline { get; set; }

    bool IsFull { get; }

    int Power { get; }

    bool LoadingMembers { get; }

    /// <summary>Empty until <see cref="LoadMembers"/>; then the strongest first.</summary>
    List<IGuildPlayer> Members { get; }

    List<IGuildPlayer> JoinRequests { get; }

    IGuildPlayer? LocalPlayer { get; set; }

    bool CanLocalPlayerEdit { get; }

    bool CanLocalPlayerAcceptRequests { get; }

    bool CanEditGuildName { get; }

    /// <summary>Replaced by every <see cref="Update"/>.</summary>
    GuildMetadata Metadata { get; }

    /// <summary>False when the server doesn't tell. Then all stays as it was last known.</summary>
    Task<bool> LoadMembers();

    /// <summary>All of them, where <see cref="LoadMembers"/> brings only the first hundred people.</summary>
    Task LoadAllJoinRequests();

    bool HasJoinRequest(string playerId);

    void AddJoinRequest(string playerId);

    /// <summary>It was denied, or withdrawn.</summary>
    void RemoveJoinRequest(string playerId);

    void AddMember(IGuildPlayer player);

    /// <summary>He left, or was kicked.</summary>
    void RemoveMember(string playerId);

    void OnJoinRequestAccepted(string playerId);

    void OnAllJoinRequestsDenied();

    bool CanLocalPlayerManageUser(GuildPlayerState managedUser);

    void Update(IApiGroup group);

    void ComputePower();

    bool IsTimeToUpdateActivity();

    /// <summary>Counts days of absence and empty places: the lower, the livelier.</summary>
    void ComputeActivity();

    IGuildPlayer? GetMemberByPlayerId(string? playerId);

    IGuildPlayer? GetMemberByUserName(string userName);
}

/// <summary>A member of a guild, or somebody who asks to be one.</summary>
public interface IGuildPlayer
{
    IApiUser? Player { get; }

    string Id { get; }

    /// <summary>As he typed it.</summary>
    string Name { get; set; }

    GuildPlayerState PlayerState { get; set; }

    string PlayerStateName { get; }

    Color PlayerStateColor { get; }

    /// <summary>His place in the list of members, from 1.</summary>
    int Position { get; set; }

    /// <summary>It is the player himself.</summary>
    bool IsPlayer { get; }

    bool Online { get; }

    long LastSeenMilli { get; }

    /// <summary>How long ago that was, in words; empty for just now.</summary>
    string LastSeen { get; }

    bool LastSeenAWhileAgo { get; }

    /// <summary>He has this season's pass.</summary>
    bool IsNamePremium { get; set; }

    /// <summary>His player level.</summary>
    int Power { get; }
}
