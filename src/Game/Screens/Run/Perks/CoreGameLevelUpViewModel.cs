namespace Drovane.Screens.Run;

/// <summary>The perk choice that a level of the run brings.</summary>
public sealed class CoreGameLevelUpViewModel(int level = 2) : PerkSlotMachineViewModelBase
{
    public int Level { get; } = level;
}
