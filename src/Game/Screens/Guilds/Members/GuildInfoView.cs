using Drovane.Screens.TopBar;

namespace Drovane.Screens.Guilds;

public sealed class GuildInfoView : ViewBase<GuildInfoViewModel>
{
    public override bool NeedInitTopMenuBar => true;

    public override void OnClose()
    {
        base.OnClose();
        if (GuildHelpers.Own is null)
            GuildHelpers.AskForNews();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model) => GuildHelpers.ShowTitleOnly(model);
}
