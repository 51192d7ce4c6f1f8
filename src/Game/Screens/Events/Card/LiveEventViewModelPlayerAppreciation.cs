using System.Globalization;
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.LiveOps;
using Drovane.Model.MiniGames;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Model.Commands;
using Drovane.Model.Features;
using Drovane.Model.Inventories;
using Drovane.Model.Rewards;
using Drovane.Screens.Buying;
using Drovane.Screens.Heroes;
using Drovane.Screens.Leagues;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Modes;
using Drovane.Screens.Options;
using Drovane.Screens.Pets;
using Drovane.Screens.Rewards;
using Drovane.Screens.Run;
using Drovane.Screens.Shop;
using Drovane.Screens.TopBar;
using Drovane.Services;
using Newtonsoft.Json;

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
