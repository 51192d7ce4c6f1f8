using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Screens.Rewards;

/// <summary>Fragments of a keepsake, known or still to be drawn.</summary>
public sealed class RewardKeepsakeCurrenciesViewModel : RewardItemViewModel
{
    private const string Random = "KeepsakeFragment";

    private readonly string? _keepsakeId;

    public RewardKeepsakeCurrenciesViewModel(RewardItemModel reward, bool showContextualButton) : base(reward, showContextualButton)
    {
        if (IsRandom)
        {
            ShownRarity = int.TryParse(Id[Random.Length..].Replace("Rarity", "").Replace("RandomizeEach", ""), out var rarity) ? rarity : 0;
            Icon = KeepsakesConverter.GetFragmentIcon(Random);
            Name = KeepsakesConverter.GetRandomShardTooltip(ShownRarity);
            SetTooltip(Name);
            return;
        }

        _keepsakeId = Id["Fragment".Length..];
        var row = S.GameData.GetKeepsake(_keepsakeId);
        var owned = Keepsakes.Get(_keepsakeId);
        ShownRarity = row?.Rarity ?? 0;
        ShortName = KeepsakesConverter.GetName(_keepsakeId);
        Name = KeepsakesConverter.GetFragmentName(_keepsakeId);
        SetTooltip(KeepsakesConverter.GetFragmentTooltip(_keepsakeId));
        ShowProgressBar = row is not null && owned is not { CanUpgradeToMaxStarsWithCurrentFragments: true };
        ProgressBarMax = owned?.UpgradeStarCost ?? row?.UnlockFragments ?? 0;
    }

    public override bool IsRandom => IsRandomFragmentReward(Id);

    public override int ShownRarity { get; }

    public override Sprite? Plate => AssetRepositoryConverters.GetIcon("KeepsakeFragmentBg" + ShownRarity);

    private static KeepsakesModel Keepsakes => S.PlayerModel.KeepsakesModel;

    public static bool IsRandomFragmentReward(string id) => id.StartsWith(Random, StringComparison.Ordinal);

    public static bool Shows(string id) => RewardIds.IsKeepsakeFragment(id) || IsRandomFragmentReward(id);

    public override void SetProgressBarFrom(IReadOnlyList<RewardItemViewModel> summaryItemViewModels, int rewardIndex)
    {
        if (S.GameData.GetKeepsake(_keepsakeId) is { } row)
            ProgressBarFrom = GetProgressBarAmount(summaryItemViewModels, S.PlayerModel.CurrencyInventory.GetAmount(row.CurrencyType),
                rewardIndex);
    }

    public override void Update()
    {
        if (!ShowContextualButton || _keepsakeId is not { } id || ScreenLinks.Current.OpenKeepsake is not { } open)
            return;

        ShowButton = false;
        var owned = Keepsakes.Get(id);
        if (owned?.CanUpgradeStars ?? Keepsakes.CanUnlockKeepsake(id))
            OfferButton(owned is null ? "Button.Unlock" : "Popup.Keepsakes.Upgrade.Button.UpgradeStars", () => open(id, true));
    }
}
