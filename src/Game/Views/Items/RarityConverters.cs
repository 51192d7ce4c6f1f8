namespace Drovane.Views;

public static class RarityConverters
{
    private static readonly string[] TextRarityColors = ["B0B0B0", "C7FF8D", "71EFFF", "DD8FFF", "FFE798", "00FFA7", "FF60E7", "FF3737"];
    private static readonly string[] Palettes = ["common", "fine", "rare", "epic", "legendary", "legendary", "legendary", "royal"];

    [Converter] public static string GetRarityText(int rarity) => rarity < 0 ? "" : Texts.Get($"Rarity.{rarity}");

    [Converter] public static Color GetRarityColor(int rarity) => ColorConverters.GetColorFromHex(Nearest(TextRarityColors, rarity));

    [Converter]
    public static string GetColoredRarityText(int rarity) =>
        rarity < 0 ? "" : Texts.Colored(Nearest(TextRarityColors, rarity), GetRarityText(rarity));

    /// <summary>For cards and stamps.</summary>
    [Converter] public static string GetRarityPalette(int rarity) => Nearest(Palettes, rarity);

    private static string Nearest(string[] table, int rarity) => table[Math.Clamp(rarity, 0, table.Length - 1)];
}
