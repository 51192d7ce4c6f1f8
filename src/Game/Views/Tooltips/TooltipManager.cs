namespace Drovane.Views.Tooltips;

/// <summary>Shows one tooltip at a time beside what it explains.</summary>
public sealed class TooltipManager : IService
{
    private Tooltip? _openedTooltip;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    public void HideTooltip()
    {
        _openedTooltip.OrNull()?.Object.Destroy();
        _openedTooltip = null;
    }

    public void Reload() { }

    public void Destroy() => HideTooltip();
}
