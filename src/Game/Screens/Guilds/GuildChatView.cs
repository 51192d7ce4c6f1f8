using Drovane.Screens.Chat;
using Drovane.Screens.TopBar;

namespace Drovane.Screens.Guilds;

/// <summary>A member's home: who is in the guild, its chest, and its chat.</summary>
public sealed class GuildChatView : ViewBase<GuildChatViewModel>
{
    [Authored("The messages.", Required = true)] public ChatChannelScrollView? Messages { get; init; }
    [Authored("Where the player types.", Required = true)] public TextInput? Draft { get; init; }

    public override bool NeedInitTopMenuBar => true;

    public override void OnOpen()
    {
        base.OnOpen();
        S.ProfanityFilter?.Init();
        Draft!.Entered += OnClickTalk;
        S.PauseService?.WentAway += GoingToPause;
        S.PauseService?.CameBack += OnTryReconnectChat;
        Messages!.Chat = Context!.Chat;
        Context.OpenAsync().WrapErrors();
    }

    public override void OnFocusLost(IViewBase openedView)
    {
        base.OnFocusLost(openedView);
        Context?.Chat.SaveLastMessageRead();
    }

    public override void OnFocus(IViewBase closedView)
    {
        base.OnFocus(closedView);
        UpdateBindings();
    }

    public override void OnClose()
    {
        Draft!.Entered -= OnClickTalk;
        S.PauseService?.WentAway -= GoingToPause;
        S.PauseService?.CameBack -= OnTryReconnectChat;
        Context?.Chat.LeaveChat();
        base.OnClose();
    }

    /// <summary>A message with a bad word comes back censored, to be sent with a second press.</summary>
    public void OnClickTalk()
    {
        var text = TextHelpers.RemoveRichText(Draft!.Text).Trim();
        if (text == "")
            TakeFocus(Draft);
        else if (Context!.ProfanityFilterEnabled && ProfanityFilterHelpers.HandleProfanityAndCensor(text) is (true, var censored))
            Draft.Text = censored;
        else
            SendAsync(text).WrapErrors();
    }

    public void OnTryReconnectChat() => Context?.Chat.OnTryReconnectChat();

    public void OnMoveToBottom() => Messages!.OnMoveToBottom();

    public void OnNotificationTopClicked() => Messages!.OnNotificationTopClicked();

    public void OnNotificationBottomClicked() => Messages!.OnNotificationBottomClicked();

    protected override void SetupTopMenuBar(MenuTopBarViewModel model) => GuildHelpers.ShowTitleOnly(model);

    private async Task SendAsync(string text)
    {
        Draft!.Text = "";
        Messages!.OnMoveToBottom();
        if (await Context!.Chat.SendAsync(text) || !IsOpen)
            return;

        // The player may have gone on typing.
        Draft.Text = $"{text} {Draft.Text}".Trim();
        GuildHelpers.Say("Error.Network");
    }

    private void GoingToPause()
    {
        Context?.Chat.SaveLastMessageRead();
        Context?.Chat.Pause();
        Maybe.ViewManager?.Close<GuildBuyGiftToMembersView>();
    }
}
