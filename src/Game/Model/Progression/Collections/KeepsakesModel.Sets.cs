using static Drovane.Model.Run.StatModifier;

namespace Drovane.Model.Progression;

public sealed partial class KeepsakesModel
{
    /// <summary>The first set that lists the keepsake, or null.</summary>
    public static string? GetKeepsakeSetId(string keepsakeId) => S.GameData.KeepsakeSets.Find(set => set.Keepsakes.Contains(keepsakeId))?.Id;

    /// <summary>A set is as strong as its weakest keepsake, and does nothing until each has a star.</summary>
    public int GetSetStars(string? keepsakeSetId) => S.GameData.GetKeepsakeSet(keepsakeSetId)?.Keepsakes.Where(id => id != "")
        .Select(id => Get(id)?.Stars ?? 0).Append(KeepsakeItemModel.MaxStars).Min() ?? 0;

    public bool IsSetBonusActive(string? keepsakeSetId) => GetSetStars(keepsakeSetId) > 0;

    public string GetSetBonusDescription(string keepsakeSetId)
    {
        if (S.GameData.GetKeepsakeSet(keepsakeSetId) is not { } set || GetSetStars(keepsakeSetId) is not (> 0 and var stars))
            return S.Localization.GetText("Popup.Keepsakes.SetBonus.Inactive");

        return GetStatDescription(set.BonusEffect, stars * set.BonusEffectValue, set.BonusEffectOperation, set.BonusEffectTarget,
            set.BonusEffect == ModifierTypes.ElementalEffectDamage ? S.Localization.GetText("Stat.Keepsake.ElementalEffectDamage") : null);
    }
}
