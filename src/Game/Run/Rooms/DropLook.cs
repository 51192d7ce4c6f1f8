using Drovane.Model.Rewards;

namespace Drovane.Run.Rooms;

/// <summary>How a reward looks as it lies in a room. Only what has a name worth reading has a text.</summary>
internal readonly record struct DropLook(Sprite? Icon, Sprite? Background = null, string Text = "")
{
    public static DropLook Of(string itemId, int rarity, int amount)
    {
        if (RewardIds.IsCharacterShard(itemId) || RewardIds.IsPetShard(itemId) || itemId.StartsWith("Component", StringComparison.Ordinal)
            || itemId.StartsWith("ChLvlUpCur", StringComparison.Ordinal))
            return new(Find(itemId), Text: GetCounted(itemId, amount));
        if (RewardIds.IsEquipment(itemId))
            return new(Find(itemId), Assets.Get<Sprite>("EquipmentBg_" + rarity), GetName(itemId));
        if (itemId.StartsWith("Skin/", StringComparison.Ordinal))
            return new(Assets.Get<Sprite>("Icon_Costume"), Assets.Get<Sprite>("EquipmentBg_" + rarity), GetName(itemId));

        return new(Find(itemId));
    }

    private static Sprite? Find(string id) => Assets.Get<Sprite>("Icon_" + id);

    private static string GetCounted(string id, int amount) =>
        GetName(id) is { Length: > 0 } name && amount > 1 ? $"{name} x {amount}" : GetName(id);

    private static string GetName(string id) => S.Localization?.GetTextWithDefaultValue("Generic.Currency." + id, "") ?? "";
}
