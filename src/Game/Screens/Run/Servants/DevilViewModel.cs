using Drovane.Model.Run;
using Drovane.Run;

namespace Drovane.Screens.Run;

/// <summary>The Night Manager's deal: one of three grand plates for a share of the hero's health.</summary>
public sealed class DevilViewModel : PerkSlotMachineViewModelBase
{
    public const string Deal = "Devil";

    /// <summary>Until it is signed.</summary>
    public bool ShowDevilOffer { get; set; } = true;

    public string DevilPerk => Deal;

    /// <summary>What the deal would leave.</summary>
    public HealthDeal Health => HealthDeal.OfHero().Paying(Price);

    /// <summary>The health that the deal costs.</summary>
    public int Price => HealthDeal.OfHero().CurrentHealth.ApplyPercentage(DrovaneLevelManager.Player is { Perks.DevilDamageOnPerkSelect: > 0
        and var share } ? share
        : S.GameData.GetPerk(Deal)?.EffectsStats.FirstOrDefault() ?? 0);
}
