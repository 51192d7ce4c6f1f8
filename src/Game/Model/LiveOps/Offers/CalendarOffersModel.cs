using Newtonsoft.Json;

namespace Drovane.Model.LiveOps;

/// <summary>One or two offers for every day of a calendar.</summary>
public sealed partial class CalendarOffersModel
{
    [JsonProperty("C")] public string? CurrentOfferId { get; set; }

    [JsonProperty("CS")] public string? CurrentOfferStartDate { get; set; }

    [JsonProperty("LDOA")] public int LastDayOpen { get; set; }

    /// <summary>Purchases by day and offer, written 3-2 for the second offer of the third day.</summary>
    [JsonProperty("A")] public Dictionary<string, int>? AmountPurchasedPerDay { get; set; }
}
