using Drovane.Screens.TopBar;

namespace Drovane.Screens.Guilds;

public sealed class GuildInfoView : ViewBase<GuildInfoViewModel>
{
    public override bool NeedInitTopMenuBar => true;

    // In one's own guild there is nothing to join.
    protected override Widget? WantedFocus => MainButton is { Object.ActiveInScene: true } ? MainButton : this;

    public override void OnClose()
    {
        base.OnClose();
        if (GuildHelpers.Own is null)
            GuildHelpers.AskForNews();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model) => GuildHelpers.ShowTitleOnly(model);
}
