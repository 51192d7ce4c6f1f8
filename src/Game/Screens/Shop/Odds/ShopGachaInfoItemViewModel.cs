namespace Drovane.Screens.Shop;

/// <summary>A line of a table of odds.</summary>
public sealed class ShopGachaInfoItemViewModel(ShopGachaInfoItemViewModel.ItemType itemTypeRow, string id = "", int rarity = 0)
    : ViewModelBase, IPatternedItem
{
    public enum ItemType { Title, Legend, Row }

    public ItemType ItemTypeRow => itemTypeRow;

    public string Id => id;

    public int Rarity => rarity;

    public string? Title { get; init; }

    public string? Name { get; init; }

    public Sprite? Icon { get; init; }

    /// <summary>Behind the icon, in the colour of its rarity.</summary>
    public Sprite? Plate { get; init; }

    public float Height { get; set; }

    public float IconSize => Height - 8f;

    public int MinAmount { get; set; }

    public int MaxAmount { get; set; }

    public string Amount => MaxAmount == 0 ? "" : MinAmount == MaxAmount ? MinAmount.FormatN0()
        : $"{MinAmount.FormatN0()}–{MaxAmount.FormatN0()}";

    /// <summary>In percent.</summary>
    public float ChanceToDrop { get; set; }

    public string Chance => ChanceToDrop.ToString(ChanceToDrop < 1f ? "0.##" : "0.#") + "%";

    public int RowIndex { get; set; }

    public bool HasAmountColumn { get; init; }

    public string? OverrideTemplate => ItemTypeRow switch
    {
        ItemType.Title => "ShopGachaInfoTableTitle",
        ItemType.Legend => "ShopGachaInfoTableLegends",
        _ => RowIndex % 2 == 1 ? "ShopGachaInfoTableRowB" : "ShopGachaInfoTableRowA",
    };
}
