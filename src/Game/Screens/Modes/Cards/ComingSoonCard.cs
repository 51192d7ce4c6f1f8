namespace Drovane.Screens.Modes;

/// <summary>The doorway behind the last world.</summary>
public sealed class ComingSoonCard() : WorldSelectionItemViewModel(-1)
{
    public override string Name => Texts.Get("Popup.WorldSelection.ComingSoon.Name");

    public override bool IsWorldLocked => true;

    public override string LockedText => Texts.Get("Popup.WorldSelection.ComingSoon.Locked");

    protected override CardAction OpenAction => CardAction.Locked(LockedText);
}
