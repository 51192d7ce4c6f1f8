namespace Drovane.Screens.Run;

/// <summary>A perk for the next hero of a team, in place of the one that only the fallen hero could use.</summary>
public sealed class CoreSelectTeamHeroPerkViewModel : PerkSlotMachineViewModelBase
{
    public string? RemovedHeroSuperPerkId { get; } = S.PlayerModel.CoreGameModel?.RemovedHeroSuperPerkId;
}
