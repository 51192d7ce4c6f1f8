namespace Drovane.Screens.Progress;

/// <summary>A badge, and how often it was earned.</summary>
public sealed class BadgeViewModel(string? id, int number, bool selected = false) : ViewModelBase
{
    public string? Id { get; } = id;

    public int Number { get; } = number;

    /// <summary>Still to be won.</summary>
    public bool IsMissing => Number == 0;

    public string NumberText => Number > 1 ? $"×{Number}" : "";

    public Sprite? Icon => Id is null ? null : BadgeConverters.GetIcon(Id);

    public string Name => Id is null ? "" : BadgeConverters.GetName(Id);

    public string TooltipText => Id is null ? "" : BadgeConverters.GetTooltip(Id);

    /// <summary>For whoever rests on the lock. Of the chosen one the paper says it.</summary>
    public string WayToWin => IsMissing && !Selected ? TooltipText : "";

    public bool Selected { get; set; } = selected;

    public bool IsWorn => Id == S.PlayerModel.BadgeInventory.Displayed
        && S.ViewManager.Get<BadgesView>()?.Context is { CanChooseBadgeDisplayed: true };

    public void OnClick()
    {
        if (S.ViewManager.Get<BadgesView>() is { IsOpen: true } screen)
            screen.Context!.OnBadgeClicked(this);
        else
            S.TooltipManager?.ShowTooltip(null, TooltipText);
    }
}
