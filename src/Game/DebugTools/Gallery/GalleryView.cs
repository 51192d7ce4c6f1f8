namespace Drovane.DebugTools;

/// <summary>Shows every piece of the interface in every state, for eyes and pictures.</summary>
public sealed class GalleryView : ViewBase<GalleryViewModel>
{
    [Authored] public Tabs? Pages { get; init; }

    public void ShowTooltip() => S.TooltipManager?.ShowTooltip(null,
        "A tooltip stands below what it explains, or above it where there is no room. <b>Any</b> other press closes it.");
}
