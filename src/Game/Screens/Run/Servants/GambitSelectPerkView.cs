using Drovane.Run;
using Drovane.Run.Hud;

namespace Drovane.Screens.Run;

/// <summary>The fight begins when the Twins have had their answer.</summary>
public sealed class GambitSelectPerkView : ViewBase<GambitSelectPerkViewModel>
{
    public override void OnClose()
    {
        base.OnClose();
        DrovaneLevelManager.Instance?.TriggerSpawn();
        (RunHud.Current as DrovaneGuiManager)?.CheckCollectShopCurrency();
    }
}
