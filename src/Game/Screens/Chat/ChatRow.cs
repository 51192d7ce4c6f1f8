using Drovane.Social;

namespace Drovane.Screens.Chat;

/// <summary>A line of the house, and what all rows of a chat share.</summary>
public class ChatRow(string? id, string playerId, string playerName, string text) : IPatternedItem
{
    public string? Id => id;
    public string PlayerId => playerId;
    public string PlayerName => playerName;
    public string Text { get; protected set; } = text;
    public bool CanOpenContextualMenu { get; init; } = true;

    /// <summary>It has just come in, and hasn't been seen yet.</summary>
    public bool ShowPopupAnimation { get; set; }

    public virtual string OverrideTemplate => "HouseLine";

    public static ChatRow For(ChatMessageModelBase message) => message switch
    {
        ChatMessageGuildGiftModel gift => new ChatGiftRow(gift),
        ChatServerMessageModel line => new ChatRow(line.Id, line.PlayerId, line.PlayerName, line.Text) { CanOpenContextualMenu =
            line.CanOpenContextualMenu },
        _ => new ChatNewsRow(message) { CanOpenContextualMenu = message is not ChatMessageTopGuildsEndedModel },
    };

    public void OnClick()
    {
        if (CanOpenContextualMenu)
            S.ViewManager.Open<ChatMessageContextMenuView>(new ChatMessageMenuModel(this));
    }
}

/// <summary>Stands before the first unread row.</summary>
public sealed class ChatNewMessagesModel() : ChatRow(null, "", "", "")
{
    public override string OverrideTemplate => "Unread";
}
