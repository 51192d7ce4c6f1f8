/*
 * Builds arena opponents from constants alone, with no random choice and no look at the player's
 * save. Each public factory names a tester, a hero and an outfit, and Create writes them into a
 * guild metadata record that the returned BorrowedCharacter is made of. First wears the Seeker
 * outfit in each case, while Second takes one of the others at a lower level.
 */
using Drovane.Social;

namespace Drovane.DebugTools;

/// <summary>Opponents who are the same every time, for comparing one match with another.</summary>
public static class PvpArenaTestHelpers
{
    private const int FullTree = 16;
    private const int ShortTree = 12;

    /// <summary>
    /// The two fixed ids keep the testers distinct even where both play the same hero, as with
    /// Bomber.
    /// </summary>
    private static readonly Tester First = new("Quenda", "00000000-0000-4000-8000-0000000000a1");
    private static readonly Tester Second = new("Morvik", "00000000-0000-4000-8000-0000000000a2");

    private static readonly Outfit Seeker =
        new(10, 95, "WeaponSeeker ArmorColossus GearElementalAttunement GearProjectileFan GlovesBoxing BootsWingedSandals");

    private static readonly Outfit Hunter =
        new(7, 70, "WeaponRepeatingCrossbow ArmorHuntersRaiment GearElementalAttunement GearAdrenalineBooster "
            + "GlovesBoxing BootsWingedSandals");

    /// <summary>
    /// Swaps one item and keeps rarity and level. If Hunter no longer listed the booster, Replace
    /// would change nothing and both outfits would be equal.
    /// </summary>
    private static readonly Outfit FanHunter = Hunter with { Items = Hunter.Items.Replace("GearAdrenalineBooster", "GearProjectileFan") };

    private static readonly Outfit Scrapper =
        new(8, 76, "WeaponScrapper ArmorColossus GearRadiation GearProjectileFan GlovesBoxing BootsShockWave");

    public static BorrowedCharacter CreateTestCharacterIceDragon() => Create(First, "IceDragon", 100, Seeker, catLevel: 100);

    public static BorrowedCharacter CreateTestCharacterCoal() => Create(Second, "Coal", 70, Hunter, catLevel: 67);

    public static BorrowedCharacter CreateTestCharacterPolly() => Create(First, "Polly", 100, Seeker);

    public static BorrowedCharacter CreateTestCharacterCrowlord() => Create(Second, "Crowlord", 60, Scrapper, stars: 4, tiers: ShortTree);

    public static BorrowedCharacter CreateTestCharacterBomberQuenda() => Create(First, "Bomber", 100, Seeker);

    public static BorrowedCharacter CreateTestCharacterWisper() => Create(Second, "Wisper", 70, FanHunter);

    public static BorrowedCharacter CreateTestCharacterCatcher() => Create(First, "Catcher", 100, Seeker);

    public static BorrowedCharacter CreateTestCharacterBomberMorvik() => Create(Second, "Bomber", 70, Hunter);

    public static BorrowedCharacter CreateTestCharacterGelatine() => Create(First, "Gelatine", 100, Seeker);

    /// <summary>
    /// With catLevel 0 the record has no pets at all; any other value adds a cat of that level.
    /// </summary>
    private static BorrowedCharacter Create(Tester tester, string hero, int level, Outfit outfit, int stars = 5, int tiers = FullTree,
        int catLevel = 0)
    {
        // Each tier yields two skill ids, so 16 tiers give 0, 1, 10, 11 and so on up to 150, 151,
        // and 12 tiers end at 110, 111.
        var learned = Enumerable.Range(0, tiers).SelectMany(tier => (int[])[tier * 10, tier * 10 + 1]);
        var record = new GuildMetadataCharacters
        {
            PlayerName = tester.Name,
            Characters = [new() { Id = hero, Stars = stars, Level = level, Tree = [.. learned] }],
            Equipments = [.. outfit.Items.Split(' ').Select(id =>
                new GuildMetadataCharactersEquipmentItem { Id = id, Rarity = outfit.Rarity, Level = outfit.Level })],
            Pets = catLevel == 0 ? null : [new() { Id = "Cat", Stars = 5, Level = catLevel, Tree = [0, 10, 11, 20, 21, 30] }],
        };
        return new(hero, record, tester.Id);
    }

    private sealed record Tester(string Name, string Id);

    /// <summary>
    /// Items holds ids with exactly one space between them, since a second space would make Create
    /// add an item with an empty id.
    /// </summary>
    private sealed record Outfit(int Rarity, int Level, string Items);
}
