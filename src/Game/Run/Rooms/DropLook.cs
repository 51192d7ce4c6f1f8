using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Run.Rooms;

/// <summary>How a reward looks as it lies in a room. Only what has a name worth reading has a text.</summary>
internal readonly record struct DropLook(Sprite? Icon, Sprite? Background = null, string Text = "")
{
    private const string Tea = "ChLvlUpCur";

    public static DropLook Of(string itemId, int rarity, int amount)
    {
        if (RewardIds.IsCharacterShard(itemId))
            return new(Find(itemId), Text: Count(CharactersConverters.GetShardName(itemId["Shard".Length..]), amount));
        if (RewardIds.IsPetShard(itemId))
            return new(Find(itemId), Text: Count(PetConverters.GetShardName(itemId[RewardIds.PetShard.Length..]), amount));
        if (itemId.StartsWith("Component", StringComparison.Ordinal))
            return new(EquipmentConverters.GetComponentIcon(itemId), Assets.Get<Sprite>("ComponentBg"),
                Count(EquipmentConverters.GetComponentName(itemId), amount));
        if (itemId.StartsWith(Tea, StringComparison.Ordinal))
            return new(Find(itemId), Text: Count(CharactersConverters.GetMaterialName(itemId), amount));
        if (RewardIds.IsEquipment(itemId))
            return new(EquipmentConverters.GetEquipmentIcon(itemId), EquipmentConverters.GetEquipmentBg(rarity),
                EquipmentConverters.GetEquipmentNameWithRarity(itemId, rarity));
        if (itemId.StartsWith("Skin/", StringComparison.Ordinal))
            return new(Find("Costume"), EquipmentConverters.GetEquipmentBg(rarity), GetSkinName(itemId));

        return new(Find(itemId), Text: itemId is "PetMedal" or "PetTreat" or "KeyPetSummon" or CharactersModel.Promotion ? GetName(itemId)
            : "");
    }

    private static Sprite? Find(string id) => Assets.Get<Sprite>("Icon_" + id);

    private static string GetSkinName(string itemId) => SkinsModel.GetInfoFromItemId(itemId) is ({ } wearer, { } skin)
        ? CharactersConverters.GetSkinName(wearer, skin, includeSkinPrefix: true)
        : "";

    private static string Count(string name, int amount) => amount == 1 ? name : $"{name} × {amount}";

    public static string GetName(string id) => S.Localization.GetTextWithDefaultValue("Generic.Currency." + id, "");
}
