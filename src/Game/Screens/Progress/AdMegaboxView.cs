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

namespace Drovane.Screens.Progress;

public sealed class AdMegaboxView : ViewBase<AdMegaboxViewModel>
{
    public override bool NeedInitTopMenuBar => true;

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        model.Title = Texts.Get("Popup.AdMegebox.Title");
        model.ShowTitle = true;
    }
}
