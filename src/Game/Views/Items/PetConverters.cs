using Drovane.Data;
using Drovane.Model;
using static Drovane.Views.AssetRepositoryConverters;

namespace Drovane.Views;

/// <summary>How pets and their shards are called and shown.</summary>
public static class PetConverters
{
    public const string AllPets = "All";

    /// <summary>Shards of a pet that is still to be drawn.</summary>
    public static bool IsRandom(string? id) => id is "PetShard" or "PetShardUnlocked" or "PetShardAll" or "PetShardUnlockedAll";

    [Converter]
    public static Sprite? GetPetIcon(string id) => Find(IsRandom(id) ? "Icon_Pet_Random" : id == AllPets ? "Icon_Pets" : "Icon_Pets_" + id);

    [Converter] public static Sprite? GetPetShardIcon(string id) => Find("Icon_PetShard" + id);

    [Converter] public static string GetPetName(string id) => Texts.Get("Pet.Name." + id);

    [Converter] public static string GetPetDescription(string id) => Texts.Get("Pet.Desc." + id);

    [Converter] public static string GetShardName(string id) => Texts.Get("Pet.Shard{Name}", GetPetName(id));

    public static string GetShardName(CurrencyType shard) => GetShardName(shard.ToString().Replace("PetShard", ""));

    [Converter] public static string GetShardTooltip(string id) => Texts.Get("Pet.Shard.Tooltip{Name}", GetPetName(id));

    [Converter] public static string GetSuperShardName(string id) => Texts.Get("Pet.SuperShard{Name}", GetPetName(id));

    [Converter] public static string GetSuperShardTooltip(string id) => Texts.Get("Pet.SuperShard.Tooltip{Name}", GetPetName(id));

    public static string? GetPetNotAvailableReason(PetCharacterData? row) =>
        string.IsNullOrEmpty(row?.NotAvailableReason) ? null : Texts.Get("Popup.Pets.NotAvailable." + row.NotAvailableReason);
}
