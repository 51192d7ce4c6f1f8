using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>The best rarity of everything the player ever owned, so that the guild hears of each only once.</summary>
public sealed partial class EquipmentAdvertiseInChatModel
{
    [JsonProperty("I")] public Dictionary<string, int> ItemsRarity { get; set; } = [];

    public void SaveEquipmentRarityShown(string equipmentId, int rarity)
    {
        if (rarity > ItemsRarity.GetValueOrDefault(equipmentId, int.MinValue))
            ItemsRarity[equipmentId] = rarity;
    }
}
