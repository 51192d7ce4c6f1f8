using Drovane.Model.LiveOps;

namespace Drovane.Screens.Events;

/// <summary>How far the counter of an event has come, and when it starts again.</summary>
public sealed class LiveEventDetailsProgressViewModel(LiveEventItemViewModel card, LiveEventModelDetailsProgress progress)
{
    public string ProgressLabel => GetDetail(LiveEventModelDetails.DetailProgressText) is { } id ? Texts.Get(id) : "";

    /// <summary>The id of a text that takes the time.</summary>
    public string? ResetLabel => card.HasEnded ? null : GetDetail(LiveEventModelDetails.DetailProgressResetText);

    public Sprite? ProgressCurrencyIcon => progress.IsProgressBlackBoard
        ? AssetRepositoryConverters.GetIcon("Icon_" + progress.BlackboardId)
        : AssetRepositoryConverters.GetCurrency(progress.CurrencyType);

    public float ProgressPercent => progress.Max <= 0 ? 0f : Math.Clamp((float)progress.Progress / progress.Max, 0f, 1f);

    public string ProgressString => $"{progress.Progress}/{progress.Max}";

    public long ResetTimeLeft => progress.GetResetTimeLeft();

    private string? GetDetail(string type) => LiveEventModelDetails.GetDetailsData(card.Id).Find(row => row.Type == type)?.Detail;
}
