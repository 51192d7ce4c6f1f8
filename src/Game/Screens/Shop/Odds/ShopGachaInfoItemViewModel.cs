using System.Globalization;
using Drovane.Data;
using Drovane.Model;
using Drovane.Model.Commands;
using Drovane.Model.Currencies;
using Drovane.Model.Features;
using Drovane.Model.LiveOps;
using Drovane.Model.Progression;
using Drovane.Model.Records;
using Drovane.Model.Rewards;
using Drovane.Model.Run;
using Drovane.Screens.Buying;
using Drovane.Screens.MainMenu;
using Drovane.Screens.Rewards;
using Drovane.Screens.TopBar;
using Drovane.Services;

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

    public int MinAmount { get; init; }

    public int MaxAmount { get; init; }

    public string Amount => MaxAmount == 0 ? "" : MinAmount == MaxAmount ? MinAmount.FormatN0() : $"{MinAmount.FormatN0()}-{MaxAmount.FormatN0()}";

    /// <summary>In percent.</summary>
    public float ChanceToDrop { get; set; }

    public string Chance => ChanceToDrop.ToString(ChanceToDrop < 1f ? "0.##" : "0.#", CultureInfo.InvariantCulture) + "%";

    public int RowIndex { get; set; }

    public bool HasAmountColumn { get; init; }

    public string? OverrideTemplate => ItemTypeRow switch
    {
        ItemType.Title => "ShopGachaInfoTableTitle",
        ItemType.Legend => "ShopGachaInfoTableLegends",
        _ => RowIndex % 2 == 1 ? "ShopGachaInfoTableRowB" : "ShopGachaInfoTableRowA",
    };
}
