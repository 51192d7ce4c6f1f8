namespace Drovane.Model.Rewards;

/// <summary>Tells the kinds of rewards apart by their ids.</summary>
public static class RewardIds
{
    public const string CharacterShard = "CharacterShard";
    public const string PetShard = "PetShard";
    public const string Equipment = "Equipment";

    public static bool IsRandomCharacterShard(string id) => id is CharacterShard or "CharacterShardNotRndEach";

    public static bool IsCharacterShard(string id) => IsCurrencyStartingWith(id, "Shard");

    public static bool IsRandomPetShard(string id) => id is PetShard or "PetShardNotRndEach" or "PetShardAll" or "PetShardUnlockedAll";

    public static bool IsPetShard(string id) => IsCurrencyStartingWith(id, PetShard);

    public static bool IsRandomEquipment(string id) => id == Equipment;

    public static bool IsEquipment(string id) => S.GameData.GetEquipment(id) is not null;

    public static bool IsKeepsakeFragment(string id) => IsCurrencyStartingWith(id, "Fragment");

    private static bool IsCurrencyStartingWith(string id, string start) =>
        id.StartsWith(start, StringComparison.Ordinal) && CurrencyTypes.TryParse(id, out _);
}
