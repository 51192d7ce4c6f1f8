using Drovane.Data;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Screens.Rewards;

/// <summary>
/// What the shards of heroes and of pets share: a bar towards the unlock or the next star, and a button that leads there.
/// </summary>
public abstract class RewardShardsViewModel(RewardItemModel reward, bool showContextualButton) : RewardItemViewModel(reward,
    showContextualButton)
{
    private const int ManyShards = 5;

    private IStarredData? _row;

    public bool IsShard { get; protected init; }

    public bool IsThisSuperShard { get; protected init; }

    public bool IsRandomShard { get; protected init; }

    public bool IsCharacterLevelUpCurrency { get; protected init; }

    public override bool IsRandom => IsRandomShard;

    public override bool HasAnticipation => IsShard && RewardItemModel.Amount >= ManyShards;

    public override int ShownRarity => IsThisSuperShard ? 4 : IsShard || IsRandomShard ? 2 : 1;

    public override void SetProgressBarFrom(IReadOnlyList<RewardItemViewModel> summaryItemViewModels, int rewardIndex)
    {
        if (_row is null)
            return;

        var owned = S.PlayerModel.CurrencyInventory.GetAmount(IsThisSuperShard ? _row.SuperCurrencyType : _row.CurrencyType);
        ProgressBarFrom = GetProgressBarAmount(summaryItemViewModels, owned, rewardIndex);
    }

    protected void SetUpBar(IStarredData? row, StarredItemModel? owned)
    {
        _row = row;
        ShowProgressBar = owned is null || !(IsThisSuperShard ? owned.IsMaxStarsLevel : owned.CanUpgradeToMaxStarsWithCurrentShards);
        ProgressBarMax = owned?.UpgradeStarCost ?? row?.UnlockShards ?? 0;
    }

    protected void UpdateButton(string id, StarredItemModel? owned, bool canUnlock, Action<string, bool>? open)
    {
        ShowButton = false;
        if (open is not null && (owned?.CanUpgradeStars ?? canUnlock))
            OfferButton(owned is null ? "Button.Unlock" : "Popup.Characters.Button.UpgradeStars", () => open(id, owned is not null));
    }
}
