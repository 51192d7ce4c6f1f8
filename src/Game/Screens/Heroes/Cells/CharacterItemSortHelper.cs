namespace Drovane.Screens.Heroes;

/// <summary>The numbers are stored.</summary>
public enum SortTypes
{
    Default = 0,
    Elemental = 1,
    Level = 2,
    Star = 3,
    GuildFormula = 4,
}

/// <summary>The orders of heroes and pets. Below 0 means that x goes first.</summary>
public static class CharacterItemSortHelper
{
    public static SortTypes ResolveSortType(int savedValue) =>
        Enum.IsDefined((SortTypes)savedValue) ? (SortTypes)savedValue : SortTypes.Default;

    public static string GetSortLocalizationKey(SortTypes sortType) =>
        sortType is SortTypes.Elemental or SortTypes.Level or SortTypes.Star ? $"Button.Sort.{sortType}" : "Button.Sort.Default";

    public static int GetTierRank(string? tier) => tier switch { "S" => 3, "A" => 2, "B" => 1, _ => 0 };

    public static float GetTierNumeric(string? tier) => tier is null or "" or "Farming" ? 1f : GetTierRank(tier);

    /// <summary>For the player's collection: who can be unlocked now, then who is owned, then the rest. The empty frame leads.</summary>
    public static int CompareCollection(StarredItemViewModel x, StarredItemViewModel y, SortTypes sortType)
    {
        var byGroup = sortType == SortTypes.Default ? 0 : GetGroup(x).CompareTo(GetGroup(y));
        return byGroup != 0 ? byGroup : sortType == SortTypes.GuildFormula ? CompareByRank(x, y) : Compare(x, y, sortType);
    }

    /// <summary>For pickers, where everybody can be picked.</summary>
    public static int Compare(PortraitViewModel x, PortraitViewModel y, SortTypes sortType) => sortType switch
    {
        SortTypes.Default => By(x, y, static cell => (cell.CollectionOrder, 0, 0)),
        SortTypes.Elemental => By(x, y, static cell => ((int)cell.Element, -GetTierRank(cell.Tier), -cell.Level)),
        SortTypes.Level => By(x, y, static cell => (-cell.Level, -GetTierRank(cell.Tier), -cell.Stars)),
        SortTypes.Star => By(x, y, static cell => (-cell.Stars, -GetTierRank(cell.Tier), -cell.Level)),
        SortTypes.GuildFormula => GetGuildScore(y.Tier, y.Stars, y.Level).CompareTo(GetGuildScore(x.Tier, x.Stars, x.Level)),
        _ => CompareByRank(x, y),
    };

    public static int CompareByRank(PortraitViewModel x, PortraitViewModel y) =>
        By(x, y, static cell => (-GetTierRank(cell.Tier), -cell.Stars, -cell.Level));

    public static int GetGuildScore(string? tier, float stars, float level) => (int)(1000f * (
        level / S.GameData.GetConfig("Guild.CharacterSorting.LevelDivisor", 100)
        + stars / S.GameData.GetConfig("Guild.CharacterSorting.StarDivisor", 11)
        + GetTierNumeric(tier) / S.GameData.GetConfig("Guild.CharacterSorting.TierDivisor", 9)));

    private static int GetGroup(StarredItemViewModel cell) => cell.Id == "" ? 0 : cell.CanUnlockCharacter ? 1 : cell.IsBought ? 2 : 3;

    private static int By(PortraitViewModel x, PortraitViewModel y, Func<PortraitViewModel, (int, int, int)> keys) =>
        keys(x).CompareTo(keys(y)) is not 0 and var order ? order : string.CompareOrdinal(x.Id, y.Id);
}
