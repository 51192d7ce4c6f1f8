namespace Drovane.Views;

/// <summary>
/// Shows tooltips beside what they explain, one at a time. Several at once are made one by one, and belong to their maker.
/// </summary>
public sealed class TooltipManager : IService
{
    private const string DefaultTemplate = "Kit/Tooltip";

    private Tooltip? _openedTooltip;

    public bool ServiceReady => true;

    public bool DestroyOnReload => true;

    /// <summary>Shows a text until the player does something else.</summary>
    /// <param name="template">Left out: the usual box.</param>
    /// <param name="trigger">What it explains. Left out: the control pressed last.</param>
    /// <param name="forcedTailSide">The side of the box that points at the trigger.</param>
    /// <param name="maxWidth">0: as wide as the template allows.</param>
    public Tooltip? ShowTooltip(SceneObject? template, string text, SceneObject? trigger = null,
        UiAlignement forcedTailSide = UiAlignement.None, float maxWidth = 0f)
    {
        HideTooltip();
        _openedTooltip = CreateTooltip(template, text, trigger ?? Ui.Selected?.Object, forcedTailSide, maxWidth);
        _openedTooltip?.CloseByItself();
        return _openedTooltip;
    }

    /// <summary>Makes a tooltip that stays until its maker destroys it.</summary>
    public Tooltip? CreateTooltip(SceneObject? template, string text, SceneObject? trigger,
        UiAlignement forcedTailSide = UiAlignement.None, float maxWidth = 0f, float forcedFontSize = 0f, float maxHeight = 0f)
    {
        if ((template ?? Assets.Template(DefaultTemplate))?.Copy().Get<Tooltip>() is not { } tooltip)
        {
            S.Log.Error("Failed to initialize tooltip " + (template?.Name ?? DefaultTemplate));
            return null;
        }

        tooltip.Show(text, trigger, forcedTailSide, maxWidth, forcedFontSize, maxHeight);
        return tooltip;
    }

    public void HideTooltip()
    {
        _openedTooltip.OrNull()?.Object.Destroy();
        _openedTooltip = null;
    }

    public void Reload() { }

    public void Destroy() => HideTooltip();
}
