using Drovane.Model.Features;
using Newtonsoft.Json;

namespace Drovane.Model.Progression;

/// <summary>Skins owned and worn, by wearer: a hero or a weapon.</summary>
public sealed partial class SkinsModel : IBlackboardStatistics
{
    public const string BlackboardNumSkinsUnlocked = "NumSkinsUnlocked";

    /// <summary>Wearer and skin.</summary>
    public event Action<string, string>? SkinUnlocked;

    /// <summary>Shards of skins not owned yet. The key is wearer and skin, written together.</summary>
    public Dictionary<string, int> Shards { get; set; } = [];

    public Dictionary<string, List<string>> Skins { get; set; } = [];

    /// <summary>A wearer without an entry has its default look.</summary>
    public Dictionary<string, string> CurrentSkin { get; set; } = [];

    [JsonIgnore] public bool FeatureUnlocked => FeatureSwitch.IsUnlocked("Skins");

    /// <summary>Everybody owns the default look.</summary>
    public bool OwnSkin(string wearerId, string? skin) => skin is null || GetAvailableSkins(wearerId)?.Contains(skin) == true;

    /// <summary>By an id such as Skin/Player/Chef.</summary>
    public bool OwnSkin(string itemId) =>
        GetInfoFromItemId(itemId) is (var wearerId, { } skin) && wearerId is not null && OwnSkin(wearerId, skin);

    /// <summary>Null for the default look.</summary>
    public string? GetSkin(string? wearerId) => wearerId is null ? null : CurrentSkin.GetValueOrDefault(wearerId);

    public string? GetCharacterSkin(string? heroId) => GetSkin(heroId);

    public string? GetCurrentCharacterSkin() => GetSkin(S.PlayerModel.CurrentCharacter);

    public string? GetCurrentWeaponSkin() => GetSkin(S.PlayerModel.EquipmentModel.GetEquippedItem(EquipmentType.Weapon)?.Id);

    public bool SkinWorn(string wearerId, string? skinId) => GetSkin(wearerId) == skinId;

    /// <summary>Null for a wearer without any.</summary>
    public List<string>? GetAvailableSkins(string wearerId) => Skins.GetValueOrDefault(wearerId);

    public int GetNumSkinsUnlocked() => Skins.Values.Sum(owned => owned.Count);

    /// <summary>Skins that can't be bought don't count.</summary>
    public int GetNumButtonSkinsUnlocked() =>
        Skins.Sum(wearer => wearer.Value.Count(skin => GetCost(GetRarity(wearer.Key, skin)) != NotForSale));

    public static SkinType GetSkinType(string wearerId) => S.GameData.GetCharacter(wearerId) is null ? SkinType.Weapon : SkinType.Character;

    /// <summary>Dresses the wearer in a skin of its own, or in the default look.</summary>
    public void SetCurrentSkin(string? wearerId, string? skin)
    {
        if (wearerId is null)
            return;
        if (skin is null)
            CurrentSkin.Remove(wearerId);
        else if (OwnSkin(wearerId, skin))
            CurrentSkin[wearerId] = skin;
    }

    /// <summary>The shards of the skin are used up.</summary>
    public void UnlockSkin(string wearerId, string skin)
    {
        AddSkin(wearerId, skin);
        Shards.Remove(GetShardId(wearerId, skin));
        SkinUnlocked?.Invoke(wearerId, skin);
        UpdateBlackboardStats();
    }

    /// <summary>For testers: keeps the shards and tells nobody.</summary>
    public void DebugUnlockSkin(string wearerId, string skin)
    {
        AddSkin(wearerId, skin);
        UpdateBlackboardStats();
    }

    public void RemoveSkin(string wearerId, string? skin)
    {
        if (skin is not null && GetAvailableSkins(wearerId) is { } owned && owned.Remove(skin) && owned.Count == 0)
            Skins.Remove(wearerId);
    }

    public void UpdateBlackboardStats() => S.PlayerModel.BlackboardModel.SetCounterMax(BlackboardNumSkinsUnlocked, GetNumSkinsUnlocked());

    private void AddSkin(string wearerId, string skin)
    {
        if (GetAvailableSkins(wearerId) is not { } owned)
            Skins[wearerId] = owned = [];
        if (!owned.Contains(skin))
            owned.Add(skin);
    }
}
