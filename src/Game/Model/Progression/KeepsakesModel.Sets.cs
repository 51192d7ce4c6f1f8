using Drovane.Model.Run;

namespace Drovane.Model.Progression;

public sealed partial class KeepsakesModel
{
    /// <summary>A set is as strong as its weakest keepsake, and does nothing until each has a star.</summary>
    public int GetSetStars(string keepsakeSetId) => S.GameDataLoader.GameData.GetKeepsakeSet(keepsakeSetId)?.Keepsakes
        .Select(id => Get(id)?.Stars ?? 0).Append(KeepsakeItemModel.MaxStars).Min() ?? 0;

    /// <summary>How much more often super perks are offered.</summary>
    public int GetSuperPerkWeightIncrease()
    {
        foreach (var set in S.GameDataLoader.GameData.KeepsakeSets)
            if (set.BonusEffect == StatModifier.ModifierTypes.SuperPerkChance && GetSetStars(set.Id) is > 0 and var stars)
                return stars * set.BonusEffectValue / 100;
        return 0;
    }
}
