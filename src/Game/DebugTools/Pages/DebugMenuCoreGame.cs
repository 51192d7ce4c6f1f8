/*
 * Changes a running room from the debug menu: it kills, heals or disarms fighters, teaches the
 * hero dash schemes, grants perks and forces the next gauntlet item. Room and Hero are the strict
 * way in and throw when nothing is loaded, while other entries reach the same objects with null
 * checks and then quietly do nothing. Entries that return DebugChoice lists only build the
 * choices; the work sits in each choice's callback and runs when it is picked. Perks pass through
 * AddPerk, dash schemes through Teach and gauntlet items through Forcing.
 */
using Drovane.Autoplay;
using Drovane.Kit;
using Drovane.Model.Progression;
using Drovane.Model.Run;
using Drovane.Run;
using Drovane.Run.Abilities;
using Drovane.Run.Ai;
using Drovane.Run.Combat;
using Drovane.Run.Perks;
using Drovane.Run.Weapons;
using static Drovane.DebugTools.DebugPage;

namespace Drovane.DebugTools;

/// <summary>Acts on the fighters of the room, and on what the run will offer.</summary>
public static class DebugMenuCoreGame
{
    private const string AimArrow = "OutOfScreenIndicator";

    /// <summary>
    /// Throws outside a room, so a member that must work without one reads
    /// DrovaneLevelManager.Instance or Player with a null check instead, as InfiniteHp and Heal1000
    /// do.
    /// </summary>
    private static DrovaneLevelManager Room => DrovaneLevelManager.Instance ?? throw new InvalidOperationException("No room is loaded.");

    private static DrovaneCharacter Hero => DrovaneLevelManager.Player ?? throw new InvalidOperationException("There is no hero.");

    [DebugMenu("Core Game/Proto Mode/Dash")]
    public static bool IsProtoMode
    {
        get => DrovaneCharacter.IsProtoMode;
        set => DrovaneCharacter.IsProtoMode = value;
    }

    [DebugMenu("Core Game/Proto Mode/Aimed Dash")]
    public static bool IsProtoMode2
    {
        get => DrovaneCharacter.IsProtoMode2;
        set => DrovaneCharacter.IsProtoMode2 = value;
    }

    /// <summary>Until the next room the hero hangs in the air while he shoots, and dashes where the stick pointed last.</summary>
    [DebugMenu("Core Game/Proto Mode/Dash by Stick", AutoClose = true)]
    public static void DashByStick() => Teach(new CharacterDashProto { AimArrowPrefab = Assets.Template(AimArrow) });

    /// <summary>Until the next room a long press slows the time and ends in a dash.</summary>
    [DebugMenu("Core Game/Proto Mode/Dash by Long Press", AutoClose = true)]
    public static void DashByLongPress() => Teach(new CharacterJumpDashProto { AimArrowPrefab = Assets.Template(AimArrow) });

    /// <summary>
    /// Takes the first skill tree row that has the current character's tree id and the Param
    /// "Latest", and starts its effect. Hero is touched only after a row is found, so without a
    /// match nothing happens, even with no hero in the room.
    /// </summary>
    [DebugMenu("Core Game/Activate Skill", AutoClose = true)]
    public static void ActivateSkill()
    {
        var tree = CurrentRun.CharacterModel?.SkillTreeModel?.SkillTreeId;
        if (S.GameData.SkillTrees.Find(row => row.Id == tree && row.Param == "Latest") is { } first)
            Hero.Skills.DebugForceStartEffect(first.Effect);
    }

    [DebugMenu("Core Game/Kill All Enemies", AutoClose = true)]
    public static void KillAllEnemies() => Room.DebugKillAllEnemies();

    [DebugMenu("Core Game/Kill Enemies on Screen", AutoClose = true)]
    public static void KillEnemiesOnScreen() => Room.DebugKillCurrentEnemiesOnScreen();

    [DebugMenu("Core Game/Kill Player", AutoClose = true)]
    public static void KillPlayer()
    {
        // An invulnerable hero keeps his health and only gets a floating text.
        if (Hero.Health!.Invulnerable)
        {
            S.FlyToUiManager?.ShowFloatingTextInCoreGame(default, "Player invunerable", Hero.Position, null, 1f);
            return;
        }

        // Health goes to zero before the room is told of the death. DebugMenuMarketing.DoNotRevive
        // looks for that same zero when it decides whether to revive him.
        Hero.Health.CurrentHealth = 0;
        Room.KillPlayer(Hero);
    }

    [DebugMenu("Core Game/Kill Everything", AutoClose = true)]
    public static void KillEverything() => DrovaneGameManager.Instance?.DebugKillPlayerWaitAndKillEnemies(1f);

    [DebugMenu("Core Game/Infinite Hp", AutoClose = true)]
    public static void InfiniteHp() => DrovaneLevelManager.Player?.EnableDebugInfiniteHealth();

    [DebugMenu("Core Game/Heal 1000 units")]
    public static void Heal1000() => DrovaneLevelManager.Player?.Health?.GetHealth(1000, null);

    /// <summary>
    /// The two flags are independent. Hero is read only when the first is set, so the pet entry
    /// also works without a hero, and a missing pet or shooting ability is passed over.
    /// </summary>
    [DebugMenu("Core Game/Stop Shooting Player", true, false, AutoClose = true)]
    [DebugMenu("Core Game/Stop Shooting Player & Pet", true, true, AutoClose = true)]
    [DebugMenu("Core Game/Stop Shooting Pet", false, true, AutoClose = true)]
    public static void StopShooting(bool hero, bool pet)
    {
        if (hero)
            Hero.FindAbility<CharacterAutoAimShoot>()?.SetAutoShoot(false);
        if (pet)
            DrovaneLevelManager.FriendlyPetCharacter?.GetBelow<AIActionPetTargetAndShoot>()?.StopAutoShoot();
    }

    [DebugMenu("Core Game/Perks/All perks", AutoClose = true, Order = -1)]
    public static void AddAllPerks()
    {
        // Without a run the comparison is null == false, which is false, so no perk is added.
        // Perks the run already holds are skipped here, whereas the list by name offers them
        // again.
        foreach (var perk in S.GameData.Perks.Where(perk => Player.CoreGameModel?.Perks.Contains(perk.Id) == false))
            AddPerk(perk.Id);
    }

    [DebugMenu("Core Game/Perks/By name")]
    public static IEnumerable<DebugChoice> Perks() =>
        S.GameData.Perks.Select(perk => new DebugChoice($"{FolderOf(perk.Id)}/{perk.Id}", () => AddPerk(perk.Id)));

    [DebugMenu("Core Game/AdBoost/Force", Order = 99)]
    public static IEnumerable<DebugChoice> AdBoostList() =>
        DebugChoice.Each(S.GameData.AdBoosts.Select(row => row.Id), id => CurrentRun.AdBoostModel.SetCurrentAdBoost(id));

    [DebugMenu("Core Game/Gauntlet/Add 99 Rerolls", AutoClose = true)]
    public static void AddGauntletRerolls() => Give("GauntletReroll", 99);

    [DebugMenu("Core Game/Gauntlet/Force Next Item", AutoClose = true)]
    public static IEnumerable<DebugChoice> GauntletChoices() =>
    [
        .. S.GameData.Equipments.Select(row => Forcing("Equipment", row.Id, MapEquipmentTypeToGauntletSlot(row.Type), row.Tier)),
        .. S.GameData.Characters.Where(row => row.Id != "Player").Select(row => Forcing("Heroes", row.Id, GauntletSlotType.Hero, row.Tier)),
        .. S.GameData.PetCharacters.Select(row => Forcing("Pets", row.Id, GauntletSlotType.Pet, row.Tier)),
    ];

    [DebugMenu("Test/Autoplay/Current World", false, AutoClose = true)]
    [DebugMenu("Test/Autoplay/Play Event", true, AutoClose = true)]
    public static void Autoplay(bool playEvent) => AutoplayManager.Create(playEvent);

    /// <summary>
    /// T is inferred from the scheme passed in, so the first check looks for that very kind of
    /// scheme and a repeated call leaves the hero as he is. The two schemes do not exclude each
    /// other here.
    /// </summary>
    private static void Teach<T>(T scheme) where T : CharacterAbility
    {
        if (Hero.FindAbility<T>() is not null)
            return;

        // A scheme needs a dash to work with, so a CharacterDash is added when no DashAbility is
        // found.
        if (Hero.FindAbility<DashAbility>() is null)
            Hero.Object.Add(new CharacterDash());
        // Refreshed before the scheme is attached, so that the dash is already taken in when the
        // scheme joins, and once more afterwards for the scheme itself.
        Hero.RefreshAbilities();
        Hero.Object.Add(scheme);
        Hero.RefreshAbilities();
    }

    private static void AddPerk(string id) => ServiceLocator.Get<PerksManager>()?.AddAndEnablePerk(id, AddPerkCommand.PerkSources.Debug);

    private static string FolderOf(string perkId)
    {
        bool IsOfHero(string id) => S.GameData.Characters.Exists(hero => hero.Perk == id);

        // The Super test comes first, so such a perk never reaches the letter folders. Other perks
        // are sorted by the code of their first character: 'D' fails <= 'C' and passes <= 'H',
        // giving "D-H", while a lower-case letter falls through to "S-Z".
        return perkId.StartsWith("Super", StringComparison.Ordinal) ? IsOfHero(perkId["Super".Length..]) ? "Super Hero" : "Super"
            : IsOfHero(perkId) ? "Hero Perks"
            : perkId[0] switch { <= 'C' => "A-C", <= 'H' => "D-H", <= 'R' => "I-R", _ => "S-Z" };
    }

    /// <summary>
    /// Nothing is forced until the choice is picked, and a later pick replaces the earlier one. A
    /// row with an empty tier is forced as tier "B".
    /// </summary>
    private static DebugChoice Forcing(string folder, string id, GauntletSlotType slot, string tier) =>
        new($"{folder}/{id}", () => GauntletHelpers.ForcedNextChoice = new()
            { ItemId = id, SlotType = slot, Tier = tier == "" ? "B" : tier });

    /// <summary>
    /// Both plain Gear and GearLeft go to the left slot. A type without a case of its own ends up
    /// in the Weapon slot, so a new kind of armour needs a line here.
    /// </summary>
    private static GauntletSlotType MapEquipmentTypeToGauntletSlot(EquipmentType type) => type switch
    {
        EquipmentType.Armor => GauntletSlotType.Armor,
        EquipmentType.Gear or EquipmentType.GearLeft => GauntletSlotType.GearLeft,
        EquipmentType.GearRight => GauntletSlotType.GearRight,
        EquipmentType.Gloves or EquipmentType.GlovesPremium => GauntletSlotType.Gloves,
        EquipmentType.Boots or EquipmentType.BootsPremium => GauntletSlotType.Boots,
        _ => GauntletSlotType.Weapon,
    };
}
