namespace Drovane.Data;

/// <summary>Rows and texts that reach players between two releases of the game data.</summary>
public sealed class LiveOpsGameData
{
    public List<LeagueCycleData> LeagueCycles { get; set; } = [];
    public List<LiveEventData> LiveEvents { get; set; } = [];
    public List<LiveEventDetailData> LiveEventDetails { get; set; } = [];
    public List<LiveOpsData> LiveOps { get; set; } = [];
    public List<GachaBoxData> GachaBox { get; set; } = [];
    public List<EventPromotionData> EventPromotions { get; set; } = [];
    public List<ShopCategoryData> ShopCategories { get; set; } = [];
    public List<ShopItemData> ShopItems { get; set; } = [];
    public List<RandomEncounterData> RandomEncounters { get; set; } = [];

    /// <summary>Texts by id. The localisation takes them.</summary>
    public Dictionary<string, string> Localization { get; set; } = [];
}
