using Drovane.Model.Features;
using Drovane.Screens.Account;
using Drovane.Screens.Guilds;
using Drovane.Services;

namespace Drovane.Screens.Chat;

public sealed class ChatMessageContextMenuView : ViewBase<ChatMessageMenuModel>;

/// <summary>What can be done with a row of the chat.</summary>
public sealed class ChatMessageMenuModel(ChatRow row) : ViewModelBase
{
    public string Name => row.PlayerName;
    public Sprite? Face => GuildHelpers.FaceOf(GuildHelpers.Own, row.PlayerId);
    public bool CanCopy => row is ChatSpeechRow;
    public bool CanReport => row is ChatSpeechRow { IsMine: false } && FeatureSwitch.IsEnabled("ReportChatMessage");

    public void OnClickProfile()
    {
        View?.Close();
        PlayerProfileViewHelpers.OpenPlayerProfileViewAsync(row.PlayerId).WrapErrors();
    }

    public void OnCopyMessage()
    {
        Machine.Clipboard = row.Text;
        GuildHelpers.Say("Generic.CopiedToClipboard");
    }

    public void OnClickReport() =>
        GuildHelpers.Report(new(ReportPlayerTypes.ChatMessage, row.PlayerId, row.PlayerName, GuildHelpers.Own?.Id,
        new Dictionary<string, string?> { ["chatMessage"] = row.Text }));
}
