using Drovane.Data;
using Drovane.Model;
using Drovane.Model.LiveOps;

namespace Drovane.Screens.Events;

/// <summary>How much more all runs pay during an appreciation event, and what that has come to.</summary>
public sealed class LiveEventViewModelPlayerAppreciation(LiveEventModel? liveEventModel, LiveEventData liveEventData)
{
    public string? SoftBonusTitle { get; } = GetTitle(liveEventData, nameof(CurrencyType.Soft));

    public string? PlayerXpBonusTitle { get; } = GetTitle(liveEventData, PlayerModel.PlayerXpId);

    public int SoftBonus { get; } = liveEventModel?.PlayerAppreciation?.SoftBonus ?? 0;

    public long PlayerXpBonus { get; } = liveEventModel?.PlayerAppreciation?.PlayerXpBonus ?? 0;

    private static string? GetTitle(LiveEventData liveEvent, string effect) => S.GameData.LiveOps.FindLast(row =>
        row.Id == liveEvent.TextId && row.Type == LiveEventModel.CategoryPlayerAppreciation && row.Effect == effect
        && LiveOpsHelpers.CanApplyLiveOpsDataWhere(row, "1")) is { } bonus ? $"+{bonus.Value}%" : null;
}
