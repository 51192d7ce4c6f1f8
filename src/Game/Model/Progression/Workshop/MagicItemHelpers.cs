/*
 * Works out what a magic item does from the name of its currency, without a table of items.
 * GetTargetType maps the name, less any rarity suffix, to a kind of target; GetEffectType builds
 * on that, and the rarity, shard prefix and display name build on the effect. UseMagicItemCommand
 * uses these answers to choose between raising a piece's rarity and giving shards. The class keeps
 * no state, so renaming a currency changes its behaviour here.
 */
using Drovane.Model.Currencies;

namespace Drovane.Model.Progression;

/// <summary>
/// Things that are used up on one target: kits make a piece of equipment rarer, passes give shards of a hero or a pet.
/// They are currencies.
/// </summary>
public static class MagicItemHelpers
{
    public enum TargetType
    {
        None = 0,
        Character = 1,
        Equipment = 2,
        Weapon = 3,
        ArmorGear = 4,
        Pet = 5,
        GloveBoots = 6,
    }

    public enum EffectType
    {
        None = 0,
        GiveShard = 1,
        RarityUp = 2,
        GiveShardPet = 3,
        GiveSuperShard = 4,
        GiveSuperShardPet = 5,
        GiveEquipment = 6,
    }

    private const string Rarity = "Rarity";

    public static bool IsMagicItem(CurrencyType currencyType) => IsMagicItem(currencyType.ToString());

    /// <summary>
    /// Looks at the prefix alone, so a name can pass here and still have the target type None if
    /// GetTargetType doesn't list it.
    /// </summary>
    public static bool IsMagicItem(string currencyName) => currencyName.StartsWith("MagicItem", StringComparison.Ordinal);

    /// <summary>
    /// A new magic item must be added here by its name without the rarity; until then it has no
    /// target and therefore no effect.
    /// </summary>
    public static TargetType GetTargetType(CurrencyType currencyType) => GetIdWithoutRarity(currencyType) switch
    {
        "MagicItemGunKit" => TargetType.Weapon,
        "MagicItemTinkering" => TargetType.ArmorGear,
        "MagicItemTailoring" => TargetType.GloveBoots,
        "MagicItemGymPass" or "MagicItemRecruitment" or "MagicItemGymSuperPass" => TargetType.Character,
        "MagicItemGymPassPets" or "MagicItemRecruitmentPets" or "MagicItemGymSuperPassPets" => TargetType.Pet,
        _ => TargetType.None,
    };

    /// <summary>
    /// None is matched first, so an ordinary currency with "Super" in its name still has no effect.
    /// What remains after heroes and pets are the three kinds of kit, for which "Super" makes no
    /// difference.
    /// </summary>
    public static EffectType GetEffectType(CurrencyType currencyType) => (GetTargetType(currencyType), IsSuper(currencyType)) switch
    {
        (TargetType.None, _) => EffectType.None,
        (TargetType.Character, var isSuper) => isSuper ? EffectType.GiveSuperShard : EffectType.GiveShard,
        (TargetType.Pet, var isSuper) => isSuper ? EffectType.GiveSuperShardPet : EffectType.GiveShardPet,
        _ => EffectType.RarityUp,
    };

    /// <summary>A kit's own rarity; -1 for everything else.</summary>
    public static int GetRarity(CurrencyType currencyType) =>
        GetEffectType(currencyType) == EffectType.RarityUp ? currencyType.ToString()[^1] - '0' : -1;

    /// <summary>What the shards begin with that a pass gives. Null for kits.</summary>
    public static string? GetShardPrefix(CurrencyType currencyType) => GetEffectType(currencyType) switch
    {
        EffectType.GiveShard => "Shard",
        EffectType.GiveSuperShard => "SuperShard",
        EffectType.GiveShardPet => "PetShard",
        EffectType.GiveSuperShardPet => "PetSuperShard",
        _ => null,
    };

    /// <summary>For heroes and pets the player doesn't have yet. All others are for those it has.</summary>
    public static bool IsRecruitment(CurrencyType currencyType) =>
        currencyType is CurrencyType.MagicItemRecruitment or CurrencyType.MagicItemRecruitmentPets;

    /// <summary>
    /// Follows the target type, so a kit shows up here as soon as GetTargetType knows it.
    /// </summary>
    public static bool ShowInEquipmentView(CurrencyType currencyType) =>
        GetTargetType(currencyType) is TargetType.Equipment or TargetType.Weapon or TargetType.ArmorGear or TargetType.GloveBoots;

    public static bool ShowInCharacterView(CurrencyType currencyType) => GetTargetType(currencyType) == TargetType.Character;

    public static bool ShowInPetsView(CurrencyType currencyType) => GetTargetType(currencyType) == TargetType.Pet;

    /// <summary>
    /// Cuts at the first "Rarity": "MagicItemGunKitRarity2" becomes "MagicItemGunKit". A name
    /// without that word comes back whole, which is how passes reach their cases in GetTargetType.
    /// </summary>
    public static string GetIdWithoutRarity(CurrencyType currencyType) => currencyType.ToString().Split(Rarity)[0];

    /// <summary>
    /// The -1 of an item that is not a kit fails the pattern and gives an empty text.
    /// </summary>
    public static string GetRarityText(CurrencyType currencyType) =>
        GetRarity(currencyType) is >= 0 and var rarity ? S.Localization.GetText($"Rarity.{rarity}") : "";

    /// <summary>Kits of all rarities share one text.</summary>
    public static string GetName(CurrencyType currencyType) => GetEffectType(currencyType) == EffectType.RarityUp
        ? S.Localization.GetText($"Generic.Currency.{GetIdWithoutRarity(currencyType)}", GetRarityText(currencyType))
        : CurrencyConverter.GetCurrencyName(currencyType);

    /// <summary>
    /// Keeps the rarity in the name, so kits that share a text still have icons of their own.
    /// </summary>
    public static string GetIconString(CurrencyType currencyType) => $"Icon_{currencyType}";

    /// <summary>
    /// Tells the stronger passes by name: "MagicItemGymSuperPass" gives super shards,
    /// "MagicItemGymPass" plain ones.
    /// </summary>
    private static bool IsSuper(CurrencyType currencyType) => currencyType.ToString().Contains("Super", StringComparison.Ordinal);
}
