using Drovane.Model.Features;
using static Drovane.Model.Run.AddPerkCommand;

namespace Drovane.Screens.Run;

/// <summary>A perk before the first fight, or as the Waiter's gift.</summary>
public sealed class CoreSelectStartPerkViewModel(PerkSources perkSource) : PerkSlotMachineViewModelBase
{
    public PerkSources PerkSource { get; } = perkSource;

    public string TitleId => PerkSource == PerkSources.Gift ? "Popup.SelectStartPerk.Gift" : "Popup.SelectStartPerk.Title";

    public bool ShowAutoPerkSelector => FeatureSwitch.IsUnlocked("PerkAutoPicking");

    /// <summary>Later levels bring their perks without asking.</summary>
    public bool AutoPerksSelected => S.PlayerModel.CoreGameModel is { AutoPerk: true };

    public void ToggleAutoperks()
    {
        S.PlayerModel.CoreGameModel?.ToggleAutoPerk();
        View?.UpdateBindings();
    }
}
