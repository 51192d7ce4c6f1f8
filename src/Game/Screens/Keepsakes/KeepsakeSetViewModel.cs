using Drovane.Data;

namespace Drovane.Screens.Keepsakes;

/// <summary>Keepsakes that belong together, and what they bring as a set.</summary>
public sealed class KeepsakeSetViewModel(KeepsakeSetData row) : ViewModelBase
{
    public string SetName => KeepsakesConverter.GetSetName(row.Id);
    public string SetRarity => RarityConverters.GetColoredRarityText(row.Rarity);
    public int SetStars => S.PlayerModel.KeepsakesModel.GetSetStars(row.Id);
    public string SetBonusDescription => S.PlayerModel.KeepsakesModel.GetSetBonusDescription(row.Id);
    public Color SetBonusColor => RarityConverters.GetRarityColor(SetStars > 0 ? row.Rarity : 0);

    public IReadOnlyList<KeepsakeItemViewModel> KeepsakeItems { get; } =
        [.. row.Keepsakes.Select(S.GameData.GetKeepsake).OfType<KeepsakesData>()
            .Select(static keepsake => new KeepsakeItemViewModel(keepsake))];
}
