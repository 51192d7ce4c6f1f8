using System.Globalization;
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Drovane.Screens.Buying;
using Drovane.Screens.Heroes;
using Drovane.Screens.Leagues;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;
using Drovane.Screens.Options;
using Drovane.Screens.Pets;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.Shop;
using Drovane.Screens.TopBar;
using Drovane.Services;
using Newtonsoft.Json;

namespace Drovane.Screens.Inbox;

/// <summary>The post room. Letters count as read once the player leaves it.</summary>
public sealed class InboxView : ViewBase<InboxViewModel>
{
    public override bool NeedInitTopMenuBar => true;

    public override void OnFocusLost(IViewBase openedView)
    {
        base.OnFocusLost(openedView);
        if (openedView is not (InboxMessageView or OpenRewardsView))
            Context?.UpdateReadStatus();
    }

    public override void OnClose()
    {
        var model = Context;
        base.OnClose();
        if (S.ReloadManager is not { IsReloading: true })
            model?.UpdateReadStatus();
    }

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.Title = Texts.Get("Popup.Inbox.Title");
        model.ShowTitle = true;
    }
}
