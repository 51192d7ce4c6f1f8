/*
 * Turns the main reward text of a vault into the list of things the player may pick, and tells in
 * what quantity and rarity a pick is given. SplitMainReward cuts the text into tokens, GetOptions
 * expands each token into ids from the game data, and GetMainRewardOptions joins them without
 * repeats. IsMainRewardTargetAllowed builds that list anew for each test, so it follows what the
 * player owns at that moment. GetTokenTargetType sorts the same tokens by kind without looking at
 * the player; a new kind of token has to be added both there and in GetOptions.
 */
using System.Globalization;
using Drovane.Data;
using Drovane.Model.Progression;
using Drovane.Model.Rewards;

namespace Drovane.Model.LiveOps;

/// <summary>What can be chosen as the main reward of a vault: "Pet", a kind of equipment, an element, or single ids.</summary>
public static class VaultHelpers
{
    public const char MainRewardSeparator = ';';

    private const string Pet = "Pet";
    private const int EquipmentRarity = 4;

    /// <summary>
    /// Null gives an empty array, and blank parts drop out: "Pet; ;x" becomes "Pet" and "x".
    /// GetOptions relies on this when it reads a token's first character.
    /// </summary>
    public static string[] SplitMainReward(string? mainReward) =>
        (mainReward ?? "").Split(MainRewardSeparator, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// The first token of a known kind decides for the whole text; unknown ones are passed over.
    /// </summary>
    public static MagicItemHelpers.TargetType GetTargetType(string? mainReward) =>
        SplitMainReward(mainReward).Select(GetTokenTargetType).FirstOrDefault(type => type != MagicItemHelpers.TargetType.None);

    /// <summary>
    /// The order decides: group names are tried before single ids, so a token that could be both is
    /// read as the group. An element stands for the heroes that have it, hence Character.
    /// </summary>
    public static MagicItemHelpers.TargetType GetTokenTargetType(string token) => token switch
    {
        "" => MagicItemHelpers.TargetType.None,
        _ when IsPetToken(token) => MagicItemHelpers.TargetType.Pet,
        _ when IsNameOf<EquipmentType>(token) => MagicItemHelpers.TargetType.Equipment,
        _ when IsNameOf<ElementalTypes>(token) => MagicItemHelpers.TargetType.Character,
        _ when RewardIds.IsEquipment(token) => MagicItemHelpers.TargetType.Equipment,
        _ when FindHeroShard(token) is not null => MagicItemHelpers.TargetType.Character,
        _ => FindPetShard(token) is null ? MagicItemHelpers.TargetType.None : MagicItemHelpers.TargetType.Pet,
    };

    public static bool IsPetToken(string token) => token.Equals(Pet, StringComparison.OrdinalIgnoreCase);

    /// <summary>Heroes and pets are given as their pieces.</summary>
    public static string ResolveMainRewardTargetId(string id) => FindHeroShard(id) ?? FindPetShard(id) ?? id;

    public static RewardListModel GetMainRewardOptions(VaultData? vaultData, PlayerModel playerModel)
    {
        var options = new RewardListModel();
        var quantity = GetMainRewardQuantity(vaultData);
        foreach (var token in SplitMainReward(vaultData?.MainReward))
        {
            var ids = GetOptions(token, playerModel);
            // Null means the token is unknown. An empty list is no error: the token is valid, but
            // the player has nothing that fits it.
            if (ids is null)
                S.Log.Error($"Vault {vaultData!.Id}: main reward token '{token}' is not Pet, an equipment type, an element, "
                    + "or a known equipment/hero/pet id");
            // Tokens may overlap, such as "Pet" and a single pet. Without this test the combining
            // add would raise the quantity of an id named twice, for example from 2 to 4.
            foreach (var id in ids ?? [])
                if (options.GetRewardById(id) is null)
                    options.AddReward(new RewardItemModel(id, GetMainRewardRarity(id), quantity), combineSameRewards: true);
        }

        return options;
    }

    /// <summary>
    /// A missing or unreadable quantity counts as 1; a number that parses is returned unchanged, 0
    /// included.
    /// </summary>
    public static int GetMainRewardQuantity(VaultData? vaultData) =>
        int.TryParse(vaultData?.MainRewardQuantity, NumberStyles.Integer, CultureInfo.InvariantCulture, out var quantity) ? quantity : 1;

    /// <summary>
    /// Heroes and pets are listed under their CurrencyType, so the target has to come in that form,
    /// as ResolveMainRewardTargetId gives it.
    /// </summary>
    public static bool IsMainRewardTargetAllowed(VaultData? vaultData, PlayerModel playerModel, string? targetId) =>
        !string.IsNullOrEmpty(targetId) && GetMainRewardOptions(vaultData, playerModel).GetRewardById(targetId) is not null;

    public static bool IsMainRewardTargetEquipment(string? targetId) => !string.IsNullOrEmpty(targetId) && RewardIds.IsEquipment(targetId);

    public static int GetMainRewardRarity(string? targetId) => IsMainRewardTargetEquipment(targetId) ? EquipmentRarity : -1;

    // Null for a token that says nothing.
    private static IEnumerable<string>? GetOptions(string token, PlayerModel player)
    {
        if (IsPetToken(token))
            return S.GameData.PetCharacters.Select(row => $"{row.CurrencyType}");
        // Enum.TryParse also accepts a number as an enum value, so a token that starts with a
        // digit skips this and is looked up as an id. Pieces marked DropOnlyIfYouOwn are offered
        // only to a player who has them.
        if (!char.IsDigit(token[0]) && Enum.TryParse<EquipmentType>(token, ignoreCase: true, out var type))
            return S.GameData.Equipments.Where(row => IsOfType(row.Type, type)
                && (!row.DropOnlyIfYouOwn || player.EquipmentModel.HasEquimpent(row.Id)))
                .Select(row => row.Id);
        // An element brings only heroes the player has unlocked. A hero, pet or piece of equipment
        // named by its own id is offered below without such a test.
        if (!char.IsDigit(token[0]) && Enum.TryParse<ElementalTypes>(token, ignoreCase: true, out var element))
            return S.GameData.Characters.Where(row => row.ElementalType == element && player.CharactersModel.HasUnlocked(row.Id))
                .Select(row => $"{row.CurrencyType}");
        if (RewardIds.IsEquipment(token))
            return [token];

        return (FindHeroShard(token) ?? FindPetShard(token)) is { } shard ? [shard] : null;
    }

    /// <summary>
    /// Accepts the hero's own id or that of its shard and gives the CurrencyType as text for both;
    /// null when neither is known.
    /// </summary>
    private static string? FindHeroShard(string id) =>
        (S.GameData.GetCharacter(id) ?? S.GameData.GetCharacterWithShardId(id))?.CurrencyType.ToString();

    private static string? FindPetShard(string id) =>
        (S.GameData.GetPetCharacter(id) ?? S.GameData.GetPetCharacterWithShardId(id))?.CurrencyType.ToString();

    private static bool IsNameOf<T>(string token) where T : struct, Enum =>
        Enum.GetNames<T>().Contains(token, StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Gear covers both sides, so GearLeft fits a wanted Gear. The reverse doesn't hold: a wanted
    /// GearLeft takes only GearLeft.
    /// </summary>
    private static bool IsOfType(EquipmentType type, EquipmentType wanted) =>
        type == wanted || (wanted == EquipmentType.Gear && type is EquipmentType.GearLeft or EquipmentType.GearRight);
}
