/*
 * Finds heroes and pets with their upgrades, promotions and skins, by id, level or shard, and
 * gives null when no row fits. The shard lookups first turn the text into a CurrencyType and then
 * compare it with the currencies of each row.
 */
using Drovane.Model;

namespace Drovane.Data;

public sealed partial class GameData
{
    public CharacterData? GetCharacter(string? id) => Characters.Find(row => row.Id == id);

    public PetCharacterData? GetPetCharacter(string? id) => PetCharacters.Find(row => row.Id == id);

    /// <summary>The hero whose shards or super shards these are.</summary>
    public CharacterData? GetCharacterWithShardId(string shardId)
    {
        if (!Enum.TryParse<CurrencyType>(shardId, out var shard))
            return null;

        // Only an id with this prefix is compared with SuperCurrencyType; without the check, an
        // ordinary shard could find a hero through that column.
        var isSuper = shardId.StartsWith("SuperShard", StringComparison.Ordinal);
        return Characters.Find(row => row.CurrencyType == shard || (isSuper && row.SuperCurrencyType == shard));
    }

    /// <summary>The pet whose shards or super shards these are.</summary>
    public PetCharacterData? GetPetCharacterWithShardId(string shardId)
    {
        if (!Enum.TryParse<CurrencyType>(shardId, out var shard))
            return null;

        // Pets have a prefix of their own: an id that starts with SuperShard is compared with
        // CurrencyType only.
        var isSuper = shardId.StartsWith("PetSuperShard", StringComparison.Ordinal);
        return PetCharacters.Find(row => row.CurrencyType == shard || (isSuper && row.SuperCurrencyType == shard));
    }

    /// <summary>
    /// Upgrades are keyed by level alone, so heroes share these rows, while promotions need the
    /// hero's id as well.
    /// </summary>
    public CharacterUpgradesData? GetCharacterUpgrade(int level) => CharacterUpgrades.Find(row => row.Level == level);

    public PetCharacterUpgradesData? GetPetCharacterUpgrade(int level) => PetCharacterUpgrades.Find(row => row.Level == level);

    public CharacterPromotionData? GetCharacterPromotion(string id, int level) =>
        CharacterPromotions.Find(row => row.Id == id && row.Level == level);

    public PetCharacterPromotionData? GetPetCharacterPromotion(string id, int level) =>
        PetCharacterPromotions.Find(row => row.Id == id && row.Level == level);

    /// <summary>The owner's skin of this id, or failing that anybody's.</summary>
    public SkinData? GetSkin(string id, string? ownerId) =>
        Skins.Find(row => row.Id == id && row.Owner == ownerId) ?? Skins.Find(row => row.Id == id);
}
