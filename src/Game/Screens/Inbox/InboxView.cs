using Drovane.Screens.TopBar;

namespace Drovane.Screens.Inbox;

/// <summary>The post room. Letters count as read once the player leaves it, not when something pops up over it.</summary>
public sealed class InboxView : ViewBase<InboxViewModel>
{
    public override bool NeedInitTopMenuBar => true;

    public override void OnFocusLost(IViewBase openedView)
    {
        base.OnFocusLost(openedView);
        if (openedView.ViewType == ViewType.MainView)
            Context?.UpdateReadStatus();
    }

    public override void OnClose()
    {
        var model = Context;
        base.OnClose();
        if (S.ReloadManager is not { IsReloading: true })
            model?.UpdateReadStatus();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model) => model.ShowTitle = true;
}
