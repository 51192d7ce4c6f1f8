using Drovane.Model.MiniGames;
using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>Offers and games that come and go by the calendar.</summary>
public sealed class LiveOpsModel : ICalendarPart
{
    [JsonProperty("G")] public LiveOpsDailyGiftModel LiveOpsDailyGiftModel { get; set; } = new();

    [JsonProperty("CO")] public CalendarOffersModel CalendarOffersModel { get; set; } = new();

    [JsonProperty("GP")] public GifPathModel GifPathModel { get; set; } = new();

    [JsonProperty("PB")] public PiggyBankModel PiggyBankModel { get; set; } = new();

    [JsonProperty("V")] public VaultModel VaultModel { get; set; } = new();

    [JsonProperty("M")] public MiniGameEventModel? MiniGameEventModel { get; set; } = new();

    [JsonProperty("GGM")] public MiniGameEventModel? GamifiedGachaEventModel { get; set; } = new();

    [JsonProperty("OPO")] public OnePlusOneOfferModel OnePlusOneOfferModel { get; set; } = new();

    public MiniGameEventModel? GetMiniGameEvent(MiniGameEventModelType kind) => kind switch
    {
        MiniGameEventModelType.MiniGame => MiniGameEventModel,
        MiniGameEventModelType.GamifiedGacha => GamifiedGachaEventModel,
        _ => null,
    };

    /// <summary>Mini-games begin and end by the calendar.</summary>
    public void UpdateMiniGames()
    {
        MiniGameEventModel?.Update(MiniGameEventModelType.MiniGame);
        GamifiedGachaEventModel?.Update(MiniGameEventModelType.GamifiedGacha);
    }

    void ICalendarPart.Refresh() => UpdateMiniGames();

    /// <summary>Counts for whichever mini-game asks for it now.</summary>
    public void AddTaskProgress(MiniGameEventTaskTypes task, int amount = 1)
    {
        MiniGameEventModel?.TasksModel.AddProgress(task, amount);
        GamifiedGachaEventModel?.TasksModel.AddProgress(task, amount);
    }
}
