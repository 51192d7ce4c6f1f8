namespace Drovane.Model.LiveOps;

/// <summary>When the news popup of each event last opened.</summary>
public sealed partial class EventPromotionModel
{
    public Dictionary<string, long> LastOpenedTimes { get; set; } = [];
}
