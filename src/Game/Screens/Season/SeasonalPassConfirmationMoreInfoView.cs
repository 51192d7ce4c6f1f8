namespace Drovane.Screens.Season;

/// <summary>All that the two higher tracks of the pass bring, side by side.</summary>
public sealed class SeasonalPassConfirmationMoreInfoView : ViewBase<SeasonalPassConfirmationMoreInfoViewModel>;
