namespace Drovane.Model.Progression;

/// <summary>What owned skins strengthen, worn or not.</summary>
public enum SkinBoostType
{
    Attack = 0,
    Health = 1,
    PlayerXp = 2,
}

public sealed partial class SkinsModel
{
    /// <summary>What all owned skins give together.</summary>
    public int GetWardrobeBonus(SkinBoostType boostType) =>
        Skins.Sum(wearer => wearer.Value.Sum(skin => GetWardrobeBonus(skin, wearer.Key, boostType)));

    public static int GetWardrobeBonus(string skin, string owner, SkinBoostType boostType)
    {
        var gameData = S.GameDataLoader.GameData;
        return gameData.GetSkin(skin, owner) is { } row && gameData.SkinBoosts.Find(boost => boost.Rarity == row.Rarity) is { } boost
            ? boost.Effect.GetValueOrDefault($"{row.Type}{boostType}")
            : 0;
    }
}
