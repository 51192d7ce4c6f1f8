using Drovane.Screens.TopBar;

namespace Drovane.Screens.Progress;

public sealed class AdMegaboxView : ViewBase<AdMegaboxViewModel>
{
    public override bool NeedInitTopMenuBar => true;

    protected override void SetupTopMenuBar(MenuTopBarViewModel model)
    {
        OverrideTitle = Texts.Get("Popup.AdMegebox.Title");
        model.ShowTitle = true;
    }
}
