using Nakama;

namespace Drovane.Social;

/// <summary>A user of the server with his rank in one guild.</summary>
public sealed class GuildPlayerNakama(string playerId) : IGuildPlayer
{
    private const long AWhileMilli = 3 * ModelTimeHelpers.DayInMilliseconds;
    private const int HighestLevel = 10_000;

    public GuildPlayerNakama(IApiUser player, GuildPlayerState userState) : this(player.Id)
    {
        var notes = UntrustedJson.Read<Notes>(player.Metadata);
        var now = ModelTimeHelpers.GetTimeNow();
        Player = player;
        Name = StaffNames.Translate(player.DisplayName) ?? "";
        PlayerState = userState;
        Power = Math.Clamp(notes?.PlayerProfile?.Level ?? 0, 0, HighestLevel);
        LastSeenMilli = Math.Max(notes?.LastSeen ?? now, 0);
        LastSeen = LastSeenMilli < now ? TimeHelpers.FormatTimeAgo(LastSeenMilli / 1000) : "";
        LastSeenAWhileAgo = now - LastSeenMilli >= AWhileMilli;
    }

    public IApiUser? Player { get; }

    public string Id => playerId;

    public string Name { get; set; } = "";

    public GuildPlayerState PlayerState { get; set; } = GuildPlayerState.JoinRequest;

    public string PlayerStateName => GuildsConverter.GetPlayerStateName(PlayerState);

    public Color PlayerStateColor => ColorConverters.GetColorFromHex(PlayerState switch
    {
        GuildPlayerState.Superadmin => "FF86A0",
        GuildPlayerState.Admin => "FFAF84",
        _ => "F5EAC1",
    });

    public int Position { get; set; }

    public bool IsPlayer => Id == S.Nakama?.UserId;

    public bool Online => Player?.Online ?? false;

    public long LastSeenMilli { get; }

    public string LastSeen { get; } = "";

    public bool LastSeenAWhileAgo { get; }

    public bool IsNamePremium { get; set; }

    public int Power { get; }

    private sealed class Notes
    {
        public long? LastSeen { get; set; }

        public Profile? PlayerProfile { get; set; }
    }

    private sealed class Profile
    {
        public int Level { get; set; }
    }
}
