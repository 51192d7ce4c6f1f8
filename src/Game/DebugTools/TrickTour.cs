using Drovane.App;
using Drovane.Kit;
using Drovane.Run;
using Drovane.Run.Flow;
using Drovane.Run.Perks;

namespace Drovane.DebugTools;

/// <summary>
/// Each hero plays a room with his trick alone, and again with the great one; then the first of them tries the skills.
/// Pictures of it are saved in the folder "Tricks" beside the saves.
/// </summary>
public sealed class TrickTour : Component
{
    private const float EnoughHealth = 0.4f;
    private const float SecondsUntilAllHaveCome = 2.5f;

    [Authored("Only these heroes, by their ids.")] public List<string> Heroes { get; init; } = [];

    [Authored("Skills that are shown after them.")] public List<string> Skills { get; init; } = [];

    [Authored("The room they play.")] public string Room { get; init; } = "World_1_B1";

    [Authored("Seconds of play at which pictures are taken.")] public List<float> Moments { get; init; } = [4f, 7f];

    protected override void OnStart()
    {
        // The run it starts takes the place of this scene.
        Object.Keep();
        ShowAll().WrapErrors();
    }

    // Nobody faints, but hits are felt: many tricks answer them.
    protected override void OnUpdate(float seconds)
    {
        if (DrovaneLevelManager.Player?.Health is { } health && health.CurrentHealth < health.MaximumHealth * EnoughHealth)
            health.ResetHealthToMaxHealth();
    }

    private async Task ShowAll()
    {
        await GameEntry.OpenAsync("1");
        await Wait.Real(1f);
        foreach (var hero in S.GameData.Characters.Where(row => Heroes.Count == 0 || Heroes.Contains(row.Id)))
        {
            await Show(hero.Id, hero.Id, hero.Perk);
            if (S.GameData.GetPerk("Super" + hero.Perk) is { } super)
                await Show(hero.Id, hero.Id + "-Super", hero.Perk, super.Id);
        }
        foreach (var skill in Skills)
            await Show(S.GameData.Characters[0].Id, "Skill-" + skill, S.GameData.Characters[0].Perk);
        Machine.Quit();
    }

    // Once the first enemies are there.
    private static async Task StartSkill(string id)
    {
        await Wait.Seconds(SecondsUntilAllHaveCome);
        DrovaneLevelManager.Player!.Skills.DebugAddActiveSkill(id, chargePercent: 400, seconds: 10);
        DrovaneLevelManager.Player.Skills.DebugForceStartEffect(id);
    }

    /// <summary>Lets that hero enter a room whole and with these perks alone, as at the start of a run.</summary>
    public static async Task Enter(string room, string heroId, IEnumerable<string> perks)
    {
        S.PlayerModel.CharactersModel.AddCharacter(heroId);
        var (run, loader) = (S.PlayerModel.CoreGameModel!, (CoreGameLoader)ServiceLocator.Get<ILevelLoader>()!);
        (run.CharacterId, run.CharacterSkin) = (heroId, null);
        run.RoomToRoomState.Health = int.MaxValue;
        run.IsStartingPerksPicked = false;
        run.IsPerksLoaded = false;
        run.Perks.Clear();
        run.Perks.AddRange(perks);
        run.UpdateGachaRules();
        ServiceLocator.Get<PerksManager>()?.Reset();
        loader.OverridePrimaryPlayerPrefab(GameManager.Instance!.StoredCharacter = CoreGameLoader.FindHero(heroId, null));
        S.PoolManager?.DespawnAll();
        await loader.ForceLoadLevel(room);
    }

    private async Task Show(string heroId, string name, params string[] perks)
    {
        await Enter(Room, heroId, perks);
        if (name.StartsWith("Skill-", StringComparison.Ordinal))
            await StartSkill(name["Skill-".Length..]);
        var passed = 0f;
        foreach (var moment in Moments)
        {
            await Wait.Seconds(moment - passed);
            passed = moment;
            Screen.Save(Path.Combine(Machine.DataFolder, "Tricks", $"{name}-{moment}.png"));
        }
    }
}
