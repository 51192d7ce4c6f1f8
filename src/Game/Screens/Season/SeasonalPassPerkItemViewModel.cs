using Drovane.Model.Inventories;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Season;

/// <summary>One kind of boost.</summary>
/// <param name="most">What the season brings in all, on stamps and with the tracks themselves.</param>
public sealed class SeasonalPassPerkItemViewModel(BoostModel boost, int most) : IPatternedItem
{
    /// <summary>The last one of an odd number stands in the middle.</summary>
    public string OverrideTemplate { get; set; } = "Perk";

    public string Text => BoostsConverter.GetBoostNameWithoutMultiplier(boost.Type, boost.Modifier);

    public Sprite? Icon => AssetRepositoryConverters.GetIcon("Icon_SeasonalPerks_" + boost.Modifier);

    public int Percent => S.PlayerModel.BoostsModel.Items
        .Where(held => held.Owner == SeasonalPassModel.BoostOwner && held.TypeAndModifier == boost.TypeAndModifier)
        .Sum(held => held.Percent * held.Amount);

    public bool IsMissing => Percent == 0;

    public float Share => (float)Percent / Math.Max(1, most);

    public string BoostValue => boost.Modifier == "MaxEnergyAdd" ? $"{Percent} / {most}" : $"{Percent} / {most}%";

    /// <summary>What it does; of one that is still missing, what it will do in the end.</summary>
    public string Tooltip => BoostsConverter.GetBoostNameWithMultiplier(boost.Type, boost.Modifier, IsMissing ? most : Percent);

    /// <summary>One that the player doesn't hold says where it is to be had.</summary>
    public void OnClick()
    {
        if (IsMissing)
            S.ViewManager.Open<SeasonalPassPerkInfoView>(new SeasonalPassPerkInfoViewModel(Text, Icon));
    }
}
