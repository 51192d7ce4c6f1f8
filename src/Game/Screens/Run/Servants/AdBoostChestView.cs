using Drovane.Run;

namespace Drovane.Screens.Run;

/// <summary>The tea trolley.</summary>
public sealed class AdBoostChestView : ChestView<AdBoostChestViewModel>
{
    public override void OnClose()
    {
        base.OnClose();
        if (Context is { ChestOpen: true })
            ServiceLocator.Get<ICoreGameNotifications>()?.AddInfo(Context.Title, Context.Name, 1, 0f);
    }
}
