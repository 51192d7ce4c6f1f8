using Drovane.Screens.Account;
using Drovane.Social;

namespace Drovane.Screens.Guilds;

public sealed class GuildRequestsView : ViewBase<GuildRequestsViewModel>;

public sealed class GuildRequestsViewModel(IGuild guild) : ViewModelBase
{
    public List<GuildRequestItemViewModel> RequestItemViewModels =>
        guild.JoinRequests.ConvertAll(player => new GuildRequestItemViewModel(guild, player));

    public void DenyAll() => DenyAllAsync().WrapErrors();

    private async Task DenyAllAsync()
    {
        await GuildHelpers.BehindLoadingAsync(() => GuildHelpers.Service.DenyAllJoinRequestsAsync(guild));
        UiBinder.UpdateAllBinders();
    }
}

public sealed record GuildRequestItemViewModel(IGuild Guild, IGuildPlayer Player)
{
    public Sprite? Face => GuildHelpers.FaceOf(Guild, Player.Id);
    public string Level => Texts.Get("Guilds.Member.Level", Player.Power);

    public void OnClickAccept() => AnswerAsync(isAccepted: true).WrapErrors();

    public void OnClickDeny() => AnswerAsync(isAccepted: false).WrapErrors();

    public void OnClickProfile() => PlayerProfileViewHelpers.OpenPlayerProfileViewAsync(Player.Id).WrapErrors();

    private async Task AnswerAsync(bool isAccepted)
    {
        var service = GuildHelpers.Service;
        var error = await GuildHelpers.BehindLoadingAsync(() =>
            isAccepted ? service.AcceptJoinRequestAsync(Guild, Player) : service.DenyJoinRequestAsync(Guild, Player));
        if (error == GuildErrors.AlreadyAccepted || (error is null && isAccepted))
            Guild.OnJoinRequestAccepted(Player.Id);
        else if (error is null or GuildErrors.NoRequest)
            Guild.RemoveJoinRequest(Player.Id);
        UiBinder.UpdateAllBinders();
        if (error is not null)
            GuildHelpers.ShowError(error);
    }
}
