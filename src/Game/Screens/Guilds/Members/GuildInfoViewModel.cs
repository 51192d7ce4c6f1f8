using Drovane.Services;
using Drovane.Social;

namespace Drovane.Screens.Guilds;

/// <summary>Any guild, with its members loaded, and what the player may do about it.</summary>
public sealed class GuildInfoViewModel(IGuild guild, bool comingFromPlayerProfile) : ViewModelBase
{
    public IGuild Guild => guild;
    public GuildInfoPanelViewModel Panel { get; } = new(guild, comingFromPlayerProfile);
    public IEnumerable<GuildPlayerItem> Members =>
        guild.Members.Select(member => new GuildPlayerItem(guild, member, comingFromPlayerProfile));
    public string MembersCount => GuildHelpers.MembersCount(guild);
    public string RegionName => GuildHelpers.RegionName(guild.Region);
    public string TypeName => GuildsConverter.GetLocalizedGuildType(guild.GuildType);
    public string LastScore => GuildChestInfo.GetGuildLastCrate(guild);
    public int MinLevel => Math.Max(guild.Metadata.MinPower, 1);
    public bool IsLocalPlayerGuild => GuildHelpers.Own?.Id == guild.Id;
    public bool HasSentRequest => !IsLocalPlayerGuild && guild.HasJoinRequest(S.Nakama?.UserId ?? "");
    public bool ShowJoin => !IsLocalPlayerGuild && !guild.IsFull && !HasSentRequest;
    public bool ShowNotInGuildFullGuild => GuildHelpers.Own is null && guild.IsFull && !HasSentRequest;
    public bool ShowLocalPlayerInteractions => IsLocalPlayerGuild && !comingFromPlayerProfile;
    public bool CanEdit => ShowLocalPlayerInteractions && guild.CanLocalPlayerEdit;
    public bool ShowRequestButton => ShowLocalPlayerInteractions && MustBeAsked && guild.CanLocalPlayerAcceptRequests;
    public bool GuildManagementHasNotification => GuildHelpers.HasRequests(guild);
    public string About => guild.Description is { Length: > 0 } words ? words : Texts.Get("Guilds.SaysNothing");
    public string JoinButtonText => Texts.Get(MustBeAsked ? "Popup.Guilds.Button.Request" : "Popup.Guilds.Button.Join");

    private bool MustBeAsked => guild.GuildType == GuildType.RequestToJoin;

    public void OnClickJoin() => JoinAsync().WrapErrors();

    public void OnClickCancelRequest() => CancelRequestAsync().WrapErrors();

    public void OnClickEdit() => S.ViewManager.Open<GuildCreateView>(new GuildCreateViewModel(guild));

    public void OnClickLeave() => GuildHelpers.LeaveTeamAsync(guild).WrapErrors();

    public void OnClickViewRequests() => OpenRequestsAsync().WrapErrors();

    public void OnClickReport() => GuildHelpers.Report(new(ReportPlayerTypes.Guild, guild.Id, guild.Name, guild.Id));

    public void OnClickFindGuild()
    {
        View?.Close();
        S.ViewManager.OpenIfNotOpen<GuildFindView>(new GuildFindViewModel());
    }

    private async Task JoinAsync()
    {
        if (S.PlayerModel.PlayerLevelModel.Level < guild.Metadata.MinPower)
        {
            await GuildHelpers.TellAsync("Generic.Info", $"{Texts.Get("Popup.Guilds.Create.MinPower")}: {guild.Metadata.MinPower}",
                "Large/Star");
            return;
        }

        var (joined, error) = await GuildHelpers.BehindLoadingAsync(() => GuildHelpers.Service.JoinGuildAsync(guild));
        if (joined is null)
            Refuse(error);
        else if (MustBeAsked)
        {
            UiBinder.UpdateAllBinders();
            await GuildHelpers.TellAsync("Popup.Guilds.RequestSent.Title", Texts.Get("Popup.Guilds.RequestSent.Text{Guild}",
                guild.Name.AsLiteral()), NotificationViewModel.Letter);
        }
        else
        {
            GuildHelpers.CloseAllGuildViews();
            await GuildHelpers.OpenMainGuildScreenAsync();
        }
    }

    private void Refuse(string? error)
    {
        // A member of another guild has been told so by the service.
        if (GuildHelpers.Own is null)
            GuildHelpers.ShowError(error);
        if (error is "JoinFull" or "JoinGuildStateChanged" && !comingFromPlayerProfile
            && S.ViewManager.Get<GuildFindView>() is { IsOpen: true } list)
            list.OnClickSearch();
    }

    private async Task CancelRequestAsync()
    {
        var error = await GuildHelpers.BehindLoadingAsync(() => GuildHelpers.Service.CancelJoinRequest(guild));
        UiBinder.UpdateAllBinders();
        if (error is null)
            return;

        // Somebody may have answered meanwhile, and the news say what.
        if (HasSentRequest)
            await GuildHelpers.UntilClosed(GuildHelpers.ShowError(error));
        GuildHelpers.AskForNews();
    }

    private async Task OpenRequestsAsync()
    {
        await GuildHelpers.BehindLoadingAsync(guild.LoadAllJoinRequests);
        S.ViewManager.Open<GuildRequestsView>(new GuildRequestsViewModel(guild));
    }
}
