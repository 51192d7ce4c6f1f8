using System.Reflection;
using Drovane.Data;
using Drovane.Model;
using Drovane.Run.Perks;
using Drovane.Screens.Account;
using Drovane.Services;
using Drovane.Social;
using Newtonsoft.Json;

namespace Drovane.App;

/// <summary>
/// Has the game's code compiled and its files read behind its first pictures. Otherwise the first shot, the first kill and the
/// first screen of each kind would wait for the compiler or the disk.
/// </summary>
public static class Warmup
{
    /// <summary>Whose classes the screens show.</summary>
    private const string Screens = "Drovane.Screens";

    public static void Begin()
    {
        Task.Run(Assets.FetchFiles).WrapErrors();
        Task.Run(CompileAll).WrapErrors();
    }

    public static void CompileAll()
    {
        // First: the start-up is about to read the player.
        var saved = JsonSerialization.Expect(typeof(PlayerModel));
        var compiler = new Precompiler();
        foreach (var assembly in (Assembly[])[typeof(Headless).Assembly, typeof(Warmup).Assembly])
            foreach (var type in assembly.GetTypes())
                if (!type.ContainsGenericParameters && !type.IsSubclassOf(typeof(Delegate)))
                {
                    if (type.IsClass && type.Namespace?.StartsWith(Screens, StringComparison.Ordinal) == true)
                        Scope.Expect(type, compiler);
                    if (!type.IsAbstract && (type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(Definition))))
                        AuthoredAttribute.Expect(type, compiler);
                    compiler.Compile(type);
                    for (var parent = type.BaseType; parent is { IsGenericType: true }; parent = parent.BaseType)
                        compiler.Compile(parent);
                }
        JsonPage.Expect(saved, JsonSerialization.WithoutDefaults, compiler);
        TryOut();
        // Guilds, mail and profiles are read by these two libraries.
        foreach (var type in typeof(Nakama.Client).Assembly.GetTypes().Concat(typeof(JsonConvert).Assembly.GetTypes()))
            if (type.Namespace is "Nakama" or "Newtonsoft.Json" or "Newtonsoft.Json.Linq" or "Newtonsoft.Json.Serialization")
                compiler.Compile(type);
        compiler.Finish();
    }

    // Tables and queries of our own values are compiled when first used. These stand behind the description of every perk.
    private static void TryOut()
    {
        PerkStatusEffects.GetStatusEffectPerkId(new PerksData { Id = "", Effect = "" });
        PerkTexts.FillIn("{0}", [1]);
        // So are the patterns by which typed names are judged.
        new WordFilter(static _ => null).GetAll("a.com");
        // What the server says of a guild comes while its screen opens.
        UntrustedJson.Expect(new GuildMetadata
        {
            Gifts = new(),
            Chests = [new()],
            Characters = new() { [""] = new() { Characters = [new()], Equipments = [new()], Pets = [new()] } },
        });
        // Each kind of thing that a profile shows is read once.
        PublishedProfile.Read(JsonSerialization.SerializeObject(new Dictionary<string, PublishedProfile>
        {
            [PlayerModel.PlayerProfileMetadataPath] = new()
            {
                Badges = [new("", 0)], Equipment = [new("", 0, 0)], Upgrades = [new("", 0, 0)], Characters = [new("", 0, 0)],
                Pets = [new("", 0, 0)], LiveEvents = new() { [""] = new(new() { [""] = 0L }) },
            },
        }));
        // The arena asks for its own while the wings are shown.
        JsonSerialization.SerializeObject(new BorrowedCharacter
        {
            Character = new(), Equipments = [new()], Pet = new(), Upgrades = [new()], Keepsakes = [new()], HeroPromotionBonuses = [new()],
        });
        LeagueJson.Read<ArenaPvPDefenderCharacterStats>(LeagueJson.Parse("""{"wins":0,"losses":0}"""));
    }
}
