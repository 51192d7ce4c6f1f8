using Drovane.Model.LiveOps;
using Drovane.Model.Rewards;

namespace Drovane.Screens.Rewards;

public enum RevealPhase
{
    OpenChest,
    ShowReward,
    ShowRewardConvert,
    ShowSummary,
}

/// <summary>A card of the summary, and how far it hangs below the middle one.</summary>
public sealed record SummaryCard(RewardItemViewModel Reward, float Sag);

/// <summary>One grant on its way from the chest to the summary.</summary>
public sealed class OpenRewardsViewModel : ViewModelBase
{
    private const int MinimumRewardsForSkipButton = 10;
    private const float SagOfNextCard = 34f;

    public OpenRewardsViewModel(RewardListModel rewardListModel, ShowOpenChestOptions showOpenChestOption, string? chestIcon,
        string? chestOpenIcon, int chestRarity)
    {
        RewardListModel = rewardListModel;
        ShowOpenChestOption = showOpenChestOption;
        ChestIcon = chestIcon;
        ChestOpenIcon = chestOpenIcon is null || AssetRepositoryConverters.GetIcon(chestOpenIcon) is not null ? chestOpenIcon : chestIcon;
        ChestRarity = chestRarity;
        SummaryItemViewModels = rewardListModel.CreateSummaryViewModels(showContextualButton: true);
        SummaryItemViewModelsWithConvertedRewards = rewardListModel.CreateSummaryViewModels(showContextualButton: true,
            addConvertedRewards: true);
        CurrentReward = SummaryItemViewModels.FirstOrDefault();

        var row = S.GameData.GetShopItem(rewardListModel.ShopItemId);
        OpenVfx = row?.OpenVfx ?? "";
        if (row is not null && S.PlayerModel.ShopModel.ShopItemModels.Get(row.Parent == "" ? row.Id : row.Parent) is
            { ShopItemData: { PityPerPullNumPulls: > 0, PityPerPullReward: not "" } } counted)
        {
            PityItem = counted;
            PityPullInfo = new PityPullInfo(counted, Math.Max(1, row.NumberPulls));
        }
    }

    public enum ShowOpenChestOptions
    {
        IfMultipleRewards = 0,
        IfMultipleRewardsOrSingleNotCurrency = 1,
        Always = 2,
        Not = 3,
    }

    public RewardListModel RewardListModel { get; }

    public ShowOpenChestOptions ShowOpenChestOption { get; }

    public string? ChestIcon { get; }

    public string? ChestOpenIcon { get; }

    public int ChestRarity { get; }

    /// <summary>The look that the item of the shop wants for its chest.</summary>
    public string OpenVfx { get; }

    /// <summary>The item of the shop that counts these pulls, if they lead to a reward.</summary>
    public ShopItemModel? PityItem { get; }

    public PityPullInfo? PityPullInfo { get; }

    public List<RewardItemViewModel> SummaryItemViewModels { get; }

    public List<RewardItemViewModel> SummaryItemViewModelsWithConvertedRewards { get; private set; }

    public bool ShowIndividualRewards { get; set; }

    public string YouGotTitle { get; set; } = Texts.Get("Popup.Rewards.YouGot");

    public RevealPhase Phase { get; set; }

    public int CurrentItemIndex { get; private set; }

    public RewardItemViewModel? CurrentReward { get; private set; }

    /// <summary>The summary of a few rewards.</summary>
    public List<SummaryCard> Cards { get; private set; } = [];

    /// <summary>The summary of many.</summary>
    public List<RewardItemViewModel> Cells { get; private set; } = [];

    public int Columns => Cards.Count > 0 ? Cards.Count : RewardGrid.Columns(Cells.Count);

    public int ItemsRemainingNumber => SummaryItemViewModels.Count - 1 - CurrentItemIndex;

    public bool ShowChest => RewardListModel.HasRewards && ShowOpenChestOption switch
    {
        ShowOpenChestOptions.Always => true,
        ShowOpenChestOptions.Not => false,
        ShowOpenChestOptions.IfMultipleRewards => SummaryItemViewModels.Count > 1,
        _ => SummaryItemViewModels.Count > 1 || !RewardListModel.Rewards[0].IsCurrency(),
    };

    public bool ShowSkipAllButton => SummaryItemViewModels.Count > MinimumRewardsForSkipButton && Phase != RevealPhase.ShowSummary;

    public bool IsRevealing => Phase is RevealPhase.ShowReward or RevealPhase.ShowRewardConvert;

    public bool ShowRemaining => IsRevealing && ItemsRemainingNumber > 0;

    public bool ShowPity => PityPullInfo is not null && Phase != RevealPhase.OpenChest;

    /// <summary>Why it is given, or why something else is given in its place.</summary>
    public string? Reason => Phase switch
    {
        RevealPhase.ShowReward => CurrentReward?.RewardItemModel.TooltipTextToAppend,
        RevealPhase.ShowRewardConvert => RewardBeingConverted.RewardItemModel.ConvertRewardReason,
        _ => null,
    };

    public bool NeedRewardConversion => RewardBeingConverted.NeedRewardConversion;

    public bool IsThereButtonInRewardsSummary => SummaryItemViewModelsWithConvertedRewards.Exists(static cell => cell.ShowButton);

    public bool NeedsSummary => SummaryItemViewModels.Count > 1 || IsThereButtonInRewardsSummary;

    public string ActionText => Texts.Get(
        Phase == RevealPhase.OpenChest ? "Popup.Rewards.Open"
        : IsRevealing && (NeedRewardConversion || NeedsSummary) ? "Popup.Rewards.Next"
        : "Popup.Rewards.Collect");

    private RewardItemViewModel RewardBeingConverted => SummaryItemViewModels[CurrentItemIndex];

    public override void Update() => SummaryItemViewModelsWithConvertedRewards.ForEach(static cell => cell.Update());

    public void ShowNextReward() => CurrentReward = SummaryItemViewModels[++CurrentItemIndex];

    /// <summary>Turns to the next of the things that were given in place of the current reward.</summary>
    public void ConvertReward()
    {
        var original = RewardBeingConverted;
        CurrentReward = RewardItemViewModelFactory.CreateConverted(original,
            original.RewardItemModel.GetGiven()[original.ConvertedRewardIndex++]);
        CurrentReward.SetProgressBarFrom(SummaryItemViewModels, CurrentItemIndex);
    }

    /// <summary>What has a button comes last, next to the way out.</summary>
    public void OnShowSummary()
    {
        Phase = RevealPhase.ShowSummary;
        Update();
        var all = SummaryItemViewModelsWithConvertedRewards =
            [.. SummaryItemViewModelsWithConvertedRewards.OrderBy(static cell => cell.ShowButton)];
        if (!RewardGrid.AreFew(all.Count))
            Cells = all;
        else
            Cards = [.. all.Select((cell, i) => new SummaryCard(cell, SagOfNextCard * MathF.Pow(i - (all.Count - 1) / 2f, 2f)))];
    }
}
