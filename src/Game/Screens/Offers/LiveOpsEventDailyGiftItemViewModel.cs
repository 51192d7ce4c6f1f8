using System.Globalization;
using Drovane.Data;
using Drovane.Model.Commands;
using Drovane.Model.LiveOps;
using Drovane.Screens.Rewards;

namespace Drovane.Screens.Offers;

/// <summary>The gift of one day.</summary>
public sealed class LiveOpsEventDailyGiftItemViewModel(LiveOpsData row, bool isLastStep) : IPatternedItem
{
    private const float TodayScale = 1.08f;
    private const float OtherScale = 0.92f;
    private const float MostMainScale = 1.15f;

    public int Step { get; } = int.Parse(row.Info, CultureInfo.InvariantCulture);

    public string[] Rewards { get; } = OfferHelpers.Split(row.Effect);

    /// <summary>Several rewards share the room of one.</summary>
    public Vector2 RewardsScale => new(1f / Math.Max(1, Rewards.Length));

    /// <summary>The main prize has more room than the other days.</summary>
    public Vector2 MainScale => new(Math.Min(MostMainScale, 2f * MostMainScale / Math.Max(1, Rewards.Length)));

    public Vector2 Scale => new(IsLastStep ? 1f : CanCollect ? TodayScale : OtherScale);

    public bool IsLastStep => isLastStep;

    public string? OverrideTemplate => row.Param2;

    public string Day => Texts.Get("Popup.LiveDailyGift.Title.Day{Num}", Step);

    public bool CanCollect => Gift.CanCollect(Step);

    public bool Collected => Gift.IsCollected(Step);

    private static LiveOpsDailyGiftModel Gift => S.PlayerModel.LiveOpsModel.LiveOpsDailyGiftModel;

    public void OnClickCollect()
    {
        if (!CanCollect || S.ModelCommandManager.Execute(new CollectLiveOpsDailyGiftCommand(Step),
            isCritical: true) != ModelCommandErrorType.Ok)
            return;

        var isConverted = S.PlayerModel.GachaModel.LastGachaResult?.Rewards is [{ ConvertToRewards.HasRewards: true }, ..];
        var isGear = Rewards is [var single] && new UiSingleItemReward(single).RewardItemViewModel is { IsEquipmentRelated: true };
        OpenRewardsViewHelper.ShowRewardsAtCurrentSelectedObject(isConverted || IsLastStep || isGear, showIndividualRewards: isConverted);
    }
}
