using Drovane.Model.LiveOps;

namespace Drovane.Screens.Shop;

/// <summary>What the rules of the season change on a card.</summary>
public static class ShopViewModelHelpers
{
    private const string IconRule = "ShopItemIcon";
    private const string HeroIcon = "Icon_Character";

    public static Sprite? SetupFirstRewardIconFromLiveOps(string itemId, Sprite? current)
    {
        if (LiveOpsHelpers.FindLiveOpsThatCanBeApplied(IconRule, where: itemId) is not { } rule)
            return current;

        var hasPortrait = itemId.StartsWith("BannerHeroes", StringComparison.Ordinal)
            && rule.Id.StartsWith(HeroIcon, StringComparison.Ordinal);
        return (hasPortrait ? AssetRepositoryConverters.GetIcon(rule.Id.Replace(HeroIcon, "ShopPortrait")) : null)
            ?? AssetRepositoryConverters.GetLargeIcon(rule.Id);
    }

    public static string? SetupGachaModifierText(string type, string boxId, string? current) =>
        LiveOpsHelpers.FindLiveOpsThatCanBeApplied(type, where: boxId) is { Effect: not "" } rule
            ? Texts.Get(rule.Effect, Texts.Find(rule.Param) ?? "")
            : current;
}
