/*
 * Checks the game's real content against the code that uses it. One test runs the content checker
 * with the English texts, one compares component types with the tags in the XML files, and two
 * switch on the perks of heroes and pets in a PerkRoom. Apart from the texts asked for by id, the
 * tests pass when nothing is left over or thrown.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Drovane.GameTests.Run.Perks;
using Drovane.Run.Ai;

namespace Drovane.GameTests;

public sealed partial class ContentTests
{
    // Put on by code, written out by a room's plan, or of no use while all rooms are of one size.
    private static readonly string[] NotInMarkup =
    [
        "AIActionPetInCageMovement", "AcclimationEffect", "AutoLevelBounds", "CharacterDash", "CharacterDashProto",
        "CharacterJumpDashProto", "FlyToPlayer", "PushAbility", "ViciousFlock", "WaveShelves",
    ];

    [Fact]
    public void All_content_is_sound()
    {
        using var world = new Headless();
        var texts = new LocalizationReaderPo().ReadTexts("en-US", new LocalizationProviderResources().LoadLanguageOnDevice("en-US"));
        // Has to be set before Content.Check runs. An id also counts as present when only its
        // ".other" form exists.
        Content.HasText = id => texts.ContainsKey(id) || texts.ContainsKey(id + ".other");
        Assert.NotEmpty(Assets.All("Sprite"));
        var faults = Content.Check();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Fact]
    public void Whatever_fighters_and_rooms_can_have_somebody_has()
    {
        var used = Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "content"), "*.xml", SearchOption.AllDirectories)
            .SelectMany(file => Tag().Matches(File.ReadAllText(file))).Select(tag => tag.Value).ToHashSet();
        var parts = typeof(AIAction).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract
            && (type.Namespace == "Drovane.Kit" || type.Namespace?.StartsWith("Drovane.Run", StringComparison.Ordinal) == true)).ToList();
        // A type that another part derives from directly is left out below, since its subclasses
        // are what markup would name.
        var bases = parts.Select(type => type.BaseType).ToHashSet();

        var unused = parts.Where(type => !bases.Contains(type) && MayBeAuthored(type)).Select(type => type.Name).Except(used);

        Assert.Empty(unused.Except(NotInMarkup));
    }

    // A handler that reads a value too many throws, and one whose template is missing logs an error.
    [Fact]
    public void Every_perk_has_its_handler_its_values_and_its_templates()
    {
        using var room = new PerkRoom();
        room.Run.CurrentRoomNumber = 1;
        // The huge health keeps the enemy alive as a target while all the perks work on it for the
        // whole run.
        room.AddEnemy(4f, health: 1_000_000_000);
        foreach (var row in room.Data.Perks.Where(row => row.MaxAmount > 0))
            room.Perks.EnablePerk(row.Id, adding: true, showText: false, picking: true);
        room.World.Run(5);
    }

    [Fact]
    public void Every_perk_of_a_pet_has_its_handler()
    {
        using var room = new PerkRoom();
        // The pet perks get their owner before any of them is enabled.
        room.PetPerks.SetOwner(room.Hero);
        foreach (var row in room.Data.PetPerks.Where(row => row.MaxAmount > 0))
            room.PetPerks.EnablePerk(row.Id, adding: true, showText: false, picking: true);
    }

    /// <summary>
    /// DeclaredOnly means that an inherited authored property does not count: a type outside AIPart
    /// must declare one itself.
    /// </summary>
    private static bool MayBeAuthored(Type type) => type.IsSubclassOf(typeof(AIPart))
        || type.GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
        .Any(property => property.IsDefined(typeof(AuthoredAttribute)));

    /// <summary>
    /// Takes the name right behind an opening bracket: `&lt;Scroll Width="4"&gt;` gives Scroll,
    /// while `&lt;/Scroll&gt;` gives nothing because of the slash.
    /// </summary>
    [GeneratedRegex(@"(?<=<)\w+")]
    private static partial Regex Tag();
}
