using Drovane.Data;
using Drovane.Kit;
using Drovane.Model.Run;
using Drovane.Run.Arena;
using Drovane.Run.Perks;
using Drovane.Run.Weapons;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

// The other hero of an arena match: a hero like the player's, steered by a mind of its own.
public partial class DrovaneCharacter
{
    private static readonly ConfigValue<string> ArenaMinds = new("ArenaPvP.Core.AIBrainConfig", "");

    /// <summary>The mind that suits a hero: "hero:Ranged;hero:Melee" in the settings, the first entry counts.</summary>
    public static string GetEnemyPlayerAiBrainId(string? heroId)
    {
        foreach (var entry in ArenaMinds.Value.Split(';'))
            if (entry.Split(':', StringSplitOptions.TrimEntries) is [var id, var kind] && id == heroId && id != "")
                return kind is "Ranged" or "Melee" ? $"PvpAiBrain{kind}" : "PvpAiBrainDefault";

        return "PvpAiBrainDefault";
    }

    private void SetupEnemyPlayer()
    {
        Object.Layer = DrovaneLayerManager.EnemiesLayer;
        if (Object.Child("Hitbox") is { } hitbox)
            hitbox.Active = false;
        CharacterType = CharacterType.AI;
        if (CurrentRun is not { } run || Health is null)
            return;

        var perks = Get<PerksManager>() ?? Object.Add<PerksManager>();
        perks.SetOwner(this);
        run.SetupEnemyPlayer(_snapshot);
        run.UpdateEnemyPlayerStatsCalculator(_snapshot, perks);
        var isNew = !run.IsEnemyPlayerSpawned;
        var stats = run.EnemyPlayerStatsCalculator!;
        InitPlayerShieldManager();
        TakeSnapshotWeapon();
        var healthBeforePerks = stats.GetHitPoints();
        EnableOpponentPerks(run, perks);
        run.SetupEnemyPlayerPet(_snapshot);
        DrovaneLevelManager.EnemyPlayerPet?._hasAnnounced = !isNew;
        DrovaneLevelManager.EnemyPlayerPet?.Object.Active = run.EnemyPlayerPetStatsCalculator is not null;
        SetupHeroBody();
        SlowHostileProjectiles();
        _playerData = S.GameData.GetCharacter(_snapshot?.CharacterId);
        UpdateHeroStats();
        CarryOpponentHealth(run, healthBeforePerks);
        TargetType = TargetTypes.Ground | TargetTypes.Ranged | TargetTypes.Boss;
        SetHeroSounds(_playerData?.Id ?? "EnemyPlayer", null);
        var blobs = run.EnemyPlayerNumberOfGelatineBlobs;
        run.EnemyPlayerNumberOfGelatineBlobs = 0;
        // Some helpers are set up before it.
        if (Opponent is not null)
            Face(Opponent.Position.X < Position.X ? Facing.Left : Facing.Right);
        SetupHeroPerks(new RoomToRoomState(), run.EnemyPlayerProtectiveMechaChargesUsed, blobs);
        _petrifyCharger = Opponent?.Perks.Petrify?.AddCharger(this);
        Opponent?.SetPetrifyPerkCharger(Perks.Petrify?.AddCharger(Opponent));
        GiveMind();
        if (isNew)
            run.EnemyPlayerArenaLevelModel.AddXp(stats.GetStatAbsolute(ModifierTypes.StartRunCoreXp));
    }

    // Ids of other players are looked up among the shipped templates only.
    private void TakeSnapshotWeapon()
    {
        var id = string.IsNullOrEmpty(_snapshot?.WeaponId) ? StartWeapon.Value : _snapshot.WeaponId;
        if (Assets.Get<Weapon>(id) is not { } weapon || HandleWeapon is null)
            return;

        HandleWeapon.InitialWeapon = weapon;
        HandleWeapon.ChangeWeapon(weapon, id);
        PvpEnemyRecolor.Apply(HandleWeapon.CurrentWeapon?.Object, enemy: true, includeSprites: false);
    }

    private void EnableOpponentPerks(CoreGameModel run, PerksManager perks)
    {
        // Its keeper of perks is as new as itself, also when the match is taken up after a restart.
        foreach (var id in run.EnemyPlayerPerks.ToArray())
            perks.EnablePerk(id, adding: true, showText: false, picking: false);
        perks.TryActivateFusionEngine();
        run.UpdateEnemyPlayerStatsCalculator(_snapshot, perks);
    }

    private void CarryOpponentHealth(CoreGameModel run, int healthBeforePerks)
    {
        var state = run.EnemyPlayerRoomToRoomState;
        if (!run.IsEnemyPlayerSpawned)
        {
            state.Health = healthBeforePerks;
            state.OverHealth = 0;
            run.IsEnemyPlayerSpawned = true;
        }
        state.Health = Math.Min(state.Health, Health!.MaximumHealth);
        (Health.InitialHealth, Health.InitialOverHealth) = (state.Health, state.OverHealth);
        UpdateInitialHealthAfterPerks(state);
        Health.StartAfresh();
        Health.InitPerkColorsForHealthBar();
        Opponent?.Health?.InitPerkColorsForHealthBar();
    }

    private void GiveMind()
    {
        var id = GetEnemyPlayerAiBrainId(_playerData?.Id);
        if (Assets.Template(id) is not { } mind)
        {
            S.Log.Error($"SetupEnemyPlayer: missing AI Brain template ({id}) in Asset Repository - bot will have no AI Brain.");
            return;
        }

        mind.Copy(Object, Position);
        S.Log.Info($"[Arena PvP] {_playerData?.Id} Uses AIBrain={id}");
    }
}
