namespace Drovane.Screens.Offers;

/// <summary>The pig, what it holds, and the price of the hammer.</summary>
public sealed class PiggyBankView : OfferView<PiggyBankViewModel>;
