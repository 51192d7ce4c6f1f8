using Drovane.Social;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The best rarity of everything the player ever owned, so that the guild hears of each only once.</summary>
public sealed class EquipmentAdvertiseInChatModel
{
    [JsonProperty("I")] public Dictionary<string, int> ItemsRarity { get; set; } = [];

    /// <summary>Tells the guild of equipment the player never had before.</summary>
    public void AddEquipment(string equipmentId, int rarity)
    {
        if (ItemsRarity.ContainsKey(equipmentId))
            return;

        Tell(ChatConstants.ChatMessageEquipmentUnlocked, equipmentId, rarity, S.GameData.GetConfig("Chat.EquipmentNew.MinRarity", 0));
        SaveEquipmentRarityShown(equipmentId, rarity);
    }

    /// <summary>Tells the guild of known equipment in a better rarity than ever.</summary>
    public void AddEquipmentRarity(string equipmentId, int rarity)
    {
        if (!ItemsRarity.TryGetValue(equipmentId, out var best) || best >= rarity)
            return;

        var leastRarity = S.GameData.GetConfig("Chat.EquipmentNewRarity.MinRarity", 3);
        Tell(ChatConstants.ChatMessageEquipmentNewRarity, equipmentId, rarity, leastRarity);
        SaveEquipmentRarityShown(equipmentId, rarity);
    }

    public void SaveEquipmentRarityShown(string equipmentId, int rarity)
    {
        if (rarity > ItemsRarity.GetValueOrDefault(equipmentId, int.MinValue))
            ItemsRarity[equipmentId] = rarity;
    }

    private static void Tell(int message, string equipmentId, int rarity, int leastRarity)
    {
        if (rarity >= leastRarity)
            S.GuildsService?.SendChatMessage(message, equipmentId, $"{rarity}");
    }
}
