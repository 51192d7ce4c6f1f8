namespace Drovane.Screens.Run;

/// <summary>The perk choice that a level of the run brings.</summary>
public sealed class CoreGameLevelUpViewModel(int level = 2) : PerkSlotMachineViewModelBase
{
    public int Level { get; } = level;

    /// <summary>The perks held so far are in view.</summary>
    public bool ShowActivePerks { get; set; }

    public IReadOnlyList<PerkItemViewModel> PerkItemViewModels { get; } = OwnedPerks.List();

    internal override void Uncover()
    {
        ShowActivePerks = false;
        View?.UpdateBindings();
    }
}
