namespace Drovane.Screens.Offers;

/// <summary>A gift for each day of a week.</summary>
public sealed class LiveOpsEventDailyGiftView : OfferView<LiveOpsEventDailyGiftViewModel>;
