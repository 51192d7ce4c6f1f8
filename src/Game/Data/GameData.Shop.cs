namespace Drovane.Data;

public sealed partial class GameData
{
    // A shop asks for each of its items many times over.
    private readonly RowIndex<ShopItemData> _shopItemsById = new(static row => row.Id);

    public ShopCategoryData? GetShopCategory(string? id) => ShopCategories.Find(row => row.Id == id);

    public ShopItemData? GetShopItem(string? id) => _shopItemsById.Find(ShopItems, id);

    public LiveEventData? GetLiveEvent(string? id) => LiveEvents.Find(row => row.Id == id);

    /// <summary>Everything the box can hold; empty when there is no such box.</summary>
    public List<GachaBoxData> GetGachaBox(string? id) => GachaBoxes.FindAll(row => row.Id == id);

    /// <summary>What a box, or a reward text such as "Soft:250;Hard:5", holds first. No item when it is neither.</summary>
    public (string? Item, int Amount) GetGachaBoxFirstReward(string id)
    {
        if (GachaBoxes.Find(row => row.Id == id) is { } first)
            return (first.Item, first.MinAmount);

        var pieces = id.Split(';')[0].Split(':');
        return pieces.Length > 1 && int.TryParse(pieces[1], out var amount) ? (pieces[0], amount) : (null, 0);
    }

    /// <summary>The pictures of the box, shut and open, and its rarity.</summary>
    public (string? Icon, string? OpenIcon, int Rarity) GetGachaBoxChestInfo(string? id)
    {
        var box = id?.Trim();
        if (box is null || GachaBoxes.Find(row => row.Id == box) is not { } first)
            return (null, null, 0);

        return first.ChestIcon == "" ? (null, null, first.ChestRarity) : (first.ChestIcon, first.ChestIcon + "Open", first.ChestRarity);
    }

    public MediationData? GetMediationForPlacement(string? placement) => Mediation.Find(row => row.Placement == placement);

    public LeagueCycleData? GetLeagueCycleData(string leagueId, int id) =>
        LeagueCycles.Find(row => row.Id == id && row.LeagueId == leagueId);

    /// <summary>A floor of the digging game; below the last one they all look like the last.</summary>
    public DigMiniGameLevelData? GetDigMiniGameLevelData(int index) =>
        index >= 0 && index < DiggingMiniGameLevels.Count ? DiggingMiniGameLevels[index] : DiggingMiniGameLevels.LastOrDefault();
}
