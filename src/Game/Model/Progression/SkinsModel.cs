namespace Drovane.Model.Progression;

/// <summary>Skins owned and worn, by wearer: a hero or a weapon.</summary>
public sealed partial class SkinsModel : IBlackboardStatistics
{
    /// <summary>Shards of skins not owned yet. The key is wearer and skin, written together.</summary>
    public Dictionary<string, int> Shards { get; set; } = [];

    public Dictionary<string, List<string>> Skins { get; set; } = [];

    /// <summary>A wearer without an entry has its default look.</summary>
    public Dictionary<string, string> CurrentSkin { get; set; } = [];

    /// <summary>By an id such as Skin/Player/Chef.</summary>
    public bool OwnSkin(string itemId) =>
        itemId.Replace("Skin/", "").Split('/') is [var wearerId, var skin] && Skins.GetValueOrDefault(wearerId)?.Contains(skin) == true;

    /// <summary>Null for the default look.</summary>
    public string? GetSkin(string? wearerId) => wearerId is null ? null : CurrentSkin.GetValueOrDefault(wearerId);

    public string? GetCurrentCharacterSkin() => GetSkin(S.PlayerModel.CurrentCharacter);

    public string? GetCurrentWeaponSkin() => GetSkin(S.PlayerModel.EquipmentModel.GetEquippedItem(EquipmentType.Weapon)?.Id);

    public int GetShardsOwned(string wearerId, string skin) => Shards.GetValueOrDefault(wearerId + skin);

    /// <summary>What surplus shards of the skin are worth in the skin currency.</summary>
    public static int ConverShardToSkinCurrency(string wearerId, string skin, int shardsAmount)
    {
        var gameData = S.GameDataLoader.GameData;
        var rarity = gameData.GetSkin(skin, wearerId)?.Rarity ?? 0;
        return (int)(shardsAmount * (long)gameData.GetConfig($"Skin.Shard2Skin.{rarity}", 0) / 100);
    }

    public void RemoveSkin(string wearerId, string skin)
    {
        if (Skins.TryGetValue(wearerId, out var owned) && owned.Remove(skin) && owned.Count == 0)
            Skins.Remove(wearerId);
    }

    public void UpdateBlackboardStats() =>
        S.PlayerModel.BlackboardModel.SetCounterMax("NumSkinsUnlocked", Skins.Values.Sum(owned => owned.Count));
}
