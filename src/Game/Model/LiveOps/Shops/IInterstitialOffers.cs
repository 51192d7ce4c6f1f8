namespace Drovane.Model.LiveOps;

/// <summary>Registered while the popup after an interstitial is open, where the player can be rid of ads.</summary>
public interface IInterstitialOffers : IService;
