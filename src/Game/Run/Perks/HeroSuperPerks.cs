namespace Drovane.Run.Perks;

/// <summary>Heroes with many stars may draw a stronger form of their own trick.</summary>
public static class HeroSuperPerks
{
    private const int StarsNeeded = 6;

    /// <summary>Null when this hero has none.</summary>
    public static string? GetId(string? heroPerk, int stars) =>
        !string.IsNullOrEmpty(heroPerk) && stars >= StarsNeeded && S.GameData.GetPerk("Super" + heroPerk) is { } row ? row.Id : null;

    /// <param name="stars">Of the hero.</param>
    /// <param name="increase">By the player's keepsakes. It raises a chance but never makes one.</param>
    public static int GetWeight(int stars, int increase)
    {
        var weight = S.GameData.GetConfig($"PerkSlot.HeroPerk.Weight.ForStars.{stars}", 0);
        return weight >= 1 && increase >= 1 ? weight + increase : weight;
    }
}
