namespace Drovane.Screens.Offers;

/// <summary>A parcel to buy, and then a second one to collect.</summary>
public sealed class OnePlusOneOfferView : OfferView<OnePlusOneOfferViewModel>;
