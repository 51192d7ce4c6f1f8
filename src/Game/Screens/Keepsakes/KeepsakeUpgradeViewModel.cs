using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Progression;
using Drovane.Model.Run;

namespace Drovane.Screens.Keepsakes;

/// <summary>One keepsake in full: its own bonus, that of its set, and its next step.</summary>
public sealed class KeepsakeUpgradeViewModel(string keepsakeId, bool showUpgradeButton) : ViewModelBase
{
    private readonly KeepsakeSetData? _set = S.GameData.GetKeepsakeSet(KeepsakesModel.GetKeepsakeSetId(keepsakeId));

    public KeepsakeItemViewModel KeepsakeItemViewModel { get; } = new(S.GameData.GetKeepsake(keepsakeId)!);
    public bool IsMaxedOut => !KeepsakeItemViewModel.ShowFragments;
    public bool ShowUpgradeButton => showUpgradeButton && !IsMaxedOut;
    public string Description => KeepsakesConverter.GetDescription(keepsakeId);
    public string KeepsakeSetTitle => _set is null ? "" : KeepsakesConverter.GetSetName(_set.Id);
    public int KeepsakeSetStars => S.PlayerModel.KeepsakesModel.GetSetStars(_set?.Id);
    public CurrencyType CurrencyType => Row.CurrencyType;

    public string Title =>
        Texts.Get("Popup.Keepsakes.Upgrade.Title{Name}{Rarity}", KeepsakeItemViewModel.Name,
            RarityConverters.GetColoredRarityText(Row.Rarity));

    public string SetBonusModifierName => _set?.BonusEffect switch
    {
        null => "",
        StatModifier.ModifierTypes.ElementalEffectDamage => Texts.Get("Stat.Keepsake.ElementalEffectDamage"),
        var effect => StatModifier.GetStatName(effect.Value),
    };

    public IReadOnlyList<KeepsakeSetBonusViewModel> SetBonuses => _set is null ? [] :
    [
        .. Enumerable.Range(1, KeepsakeItemModel.MaxStars).Select(stars => new KeepsakeSetBonusViewModel(
            StatModifier.GetStatFormattedValue(stars * _set.BonusEffectValue, _set.BonusEffectOperation, _set.BonusEffect), stars,
                KeepsakeSetStars >= stars)),
    ];

    private KeepsakesData Row => KeepsakeItemViewModel.Row;
}

public sealed record KeepsakeSetBonusViewModel(string BonusText, int Stars, bool IsBonusActive)
{
    public bool IsAhead => !IsBonusActive;
}
