using Nakama;

namespace Drovane.Social;

public sealed record ChatUser(string UserId, string Username);

/// <summary>What a player wrote, as he typed it.</summary>
public sealed record ChatLine(string MessageId, string UserId, string Username, string Content, string CreateTime, bool Historical);

/// <summary>One joined chat: who is there, and the events that its screen listens to.</summary>
public sealed class ChatChannel(string channelId)
{
    private readonly Dictionary<string, ChatUser> _users = [];

    public event Action<ChatLine>? OnChatMessage;

    /// <summary>With the message's id and its new text.</summary>
    public event Action<string, string>? OnChatUpdate;

    public event Action<string>? OnChatRemove;

    /// <summary>With whether it comes from the history.</summary>
    public event Action<ChatMessageModelBase, bool>? OnServerMessage;

    public event Action<ChatUser>? OnJoinedChannel;

    public event Action<ChatUser>? OnLeftChannel;

    public string Id => channelId;

    /// <summary>The newest message that has come in.</summary>
    public string? LastMessageIdRead { get; set; }

    public int NumberOnline => _users.Count;

    public bool IsOnline(string userId) => _users.ContainsKey(userId);

    /// <summary>As rich text: gold for a member with this season's pass.</summary>
    public static string GetColoredPlayerName(string? playerId, string? playerName) => Texts.Colored(
        S.GuildsService?.PlayerGuild?.GetMemberByPlayerId(playerId) is { IsNamePremium: true } ? "ECC900" : "35B4EE",
            (playerName ?? "").AsLiteral());

    public void ChatMessage(ChatLine line) => OnChatMessage?.Invoke(line);

    public void ChatUpdate(string messageId, string content) => OnChatUpdate?.Invoke(messageId, content);

    public void ChatRemove(string messageId) => OnChatRemove?.Invoke(messageId);

    public void ServerMessageReceived(IApiChannelMessage message, bool historical, Dictionary<string, string?> data)
    {
        if (ChatAnnouncements.Read(message, data) is { } model)
            OnServerMessage?.Invoke(model, historical);
    }

    /// <summary>The line above the oldest message.</summary>
    public void SendGuildCreatedMessage() => OnServerMessage?.Invoke(new ChatServerMessageModel(canOpenContextualMenu: false)
    {
        Id = Id + ".guildCreated", Code = ChatConstants.ChatMessageGuildCreated, Text = Texts.Get("Guild.Chat.FirstMessage"),
        PlayerId = S.Nakama?.UserId ?? "", PlayerName = S.PlayerModel.PlayerName ?? "",
    }, true);

    public void JoinedChannel(string userId, string username)
    {
        if (_users.TryAdd(userId, new(userId, username)))
            OnJoinedChannel?.Invoke(_users[userId]);
    }

    public void ForgetUsers() => _users.Clear();

    public void LeftChannel(string userId)
    {
        if (_users.Remove(userId, out var user))
            OnLeftChannel?.Invoke(user);
    }
}
