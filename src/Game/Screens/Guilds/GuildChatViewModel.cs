using Drovane.Model.Features;
using Drovane.Screens.Chat;
using Drovane.Social;

namespace Drovane.Screens.Guilds;

public sealed class GuildChatViewModel : ViewModelBase
{
    private const float PatienceSeconds = 7f;
    private const float SecondsForNotices = 1.5f;

    private long _lastGuildGiftReceived = ModelTimeHelpers.GetTimeNow();
    private bool _isLoading = true;
    private bool _hasOpened;

    public GuildChatViewModel(IGuild guild)
    {
        Guild = guild;
        Chat = new(guild);
        Chat.Changed += () => View?.UpdateBindings();
        Chat.Announced += OnServerMessageReceived;
    }

    public IGuild Guild { get; private set; }
    public ChatChannelUi Chat { get; }
    public GuildInfoPanelViewModel Panel => new(Guild, comingFromPlayerProfile: false);
    public IEnumerable<GuildPlayerItem> Members => _hasOpened
        ? Guild.Members.Select(member => new GuildPlayerItem(Guild, member) { IsInChat = Chat.IsOnline(member.Id) })
        : [];
    public string MembersCount => GuildHelpers.MembersCount(Guild);
    public string MembersOnlineText =>
        Texts.Get("Popup.Guilds.OnlineMembers{Num}", Math.Max(1, Math.Max(Guild.NumberMembersOnline, Chat.NumberOnline)));
    public bool GuildManagementHasNotification => GuildHelpers.HasRequests(Guild);
    public bool ShowGiftForGuildPanel => FeatureSwitch.IsEnabled("BuyGiftForGuild") && Guild.NumberMembers > 1;
    public GuildChestInfo? GuildChestInfo { get; private set; }
    public bool ActivityNotification => S.PlayerModel.GuildModel.ActivityPlayerRewards.HasNotification();
    public GuildRank Rank { get; } = new();
    public bool ProfanityFilterEnabled =>
        Guild.Metadata.ProfanityFilterEnabled || !FeatureSwitch.IsEnabled("EnableProfanityFilterChangeInGuildSettings");

    public override void Update()
    {
        // Loading the guild anew puts another object in its place.
        if (GuildHelpers.Own is { } own && own.Id == Guild.Id)
            Guild = own;
        GuildChestInfo = GuildChestInfo.GetChestInfo();
    }

    public async Task OpenAsync()
    {
        // Making the view is enough for one step: the members and the chat follow in the next.
        await Wait.Frame;
        if (View is not { IsOpen: true } view)
            return;

        _hasOpened = true;
        view.UpdateBindings();
        Chat.OnTryReconnectChat();
        GuildHelpers.AskForNews();
        await GuildHelpers.Service.GetUpdatedPlayerGuildAsync();
        _isLoading = false;
        await Rank.LoadAsync();
    }

    public void OnClickGuildInfo() => S.ViewManager.Open<GuildInfoView>(new GuildInfoViewModel(Guild, comingFromPlayerProfile: false));

    public void OnClickGuildGift() => S.ViewManager.Open<GuildBuyGiftToMembersView>(new GuildBuyGiftToMembersViewModel(Guild));

    public void OnClickEventInfo() => OpenEventsAsync().WrapErrors();

    public async Task OpenEventsAsync()
    {
        var end = Time.Real + PatienceSeconds;
        if (_isLoading)
            await GuildHelpers.BehindLoadingAsync(async () => await Wait.Until(() => !_isLoading || Time.Real >= end));
        if (View is { IsOpen: true })
            S.ViewManager.Open<GuildActivityView>(new GuildActivityViewModel(Guild, Rank));
    }

    private void OnServerMessageReceived(ChatMessageModelBase message, bool historical)
    {
        if (message.Code == ChatConstants.ChatMessageCodeGuildGift)
            CountGift(ModelTimeHelpers.ConvertIsoDateStringToUnixMilliseconds(message.CreatedTime), historical);
        else if (!historical && message.Code <= ChatConstants.ChatMessageCodeJoinRequestReceived)
            ReloadMembersAsync(message).WrapErrors();
    }

    private void CountGift(long created, bool historical)
    {
        if (historical && created <= _lastGuildGiftReceived)
            return;

        GuildBuyGiftToMembersViewModel.RenewEndedSeason();
        FetchGiftAsync().WrapErrors();
        Guild.Metadata.Gifts?.Bought();
        _lastGuildGiftReceived = historical ? created : Math.Max(created, ModelTimeHelpers.GetTimeNow());
        S.ViewManager.Get<GuildBuyGiftToMembersView>()?.UpdateBindings();
    }

    // The server writes into the chat first, and to each member afterwards.
    private static async Task FetchGiftAsync()
    {
        GuildHelpers.AskForNews();
        await Wait.Real(SecondsForNotices);
        GuildHelpers.AskForNews();
    }

    // Who is in the guild, and as what, is the server's to say.
    private async Task ReloadMembersAsync(ChatMessageModelBase message)
    {
        if (message.PlayerId == S.Nakama?.UserId)
            GuildHelpers.AskForNews();
        if (GuildHelpers.Own is null)
            return;

        // A kick is announced just before it is carried out, so the server might still list him.
        if (message.Code == ChatConstants.ChatMessageCodeKicked)
            Guild.RemoveMember(message.PlayerId);
        else
            await GuildHelpers.Service.GetUpdatedPlayerGuildAsync();
        UiBinder.UpdateAllBinders();
    }
}
