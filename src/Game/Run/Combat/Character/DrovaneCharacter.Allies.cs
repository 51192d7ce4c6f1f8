using Drovane.Data;
using Drovane.Model.Run;
using Drovane.Run.Ai;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Combat;

// Allies that come for a while.
public partial class DrovaneCharacter
{
    private const int MaxCagedPetLevel = 80;
    private const int MaxCagedPetStars = 5;

    private static readonly ConfigValue<int> CagedPetLevel = new("PetRescueEvent.CagedPetLevel", 1);
    private static readonly ConfigValue<int> CagedPetStars = new("PetRescueEvent.CagedPetStars", 0);

    private void SetupAlly(DrovaneCharacter? owner, int baseDamage)
    {
        if (owner is null)
        {
            S.Log.Error(IsPlayerAlly
                ? "Player instance is null. Disabling and hiding player ally. "
                    + "This should not happen since player character instantiates ally"
                : "EnemyPlayer instance is null. Disabling and hiding enemy player ally. "
                    + "This should not happen since the bot character instantiates ally");
            Object.Active = false;
            return;
        }

        _localStats = new StatsCalculator();
        NameAfterObject();
        TargetType = TargetTypes.Ground | TargetTypes.Ranged;
        ChangeSides();
        if (Id.StartsWith("AllyWisp", StringComparison.Ordinal) && owner.Perks.IsWispAlly)
            HurtBy(baseDamage.ApplyPercentage(owner.Perks.WispDamagePercent));
        else if (Id.StartsWith("AllyMiniTurret", StringComparison.Ordinal) && owner.Perks.IsMiniTurret)
            HurtBy(baseDamage.ApplyPercentage(owner.GetPercentage(ModifierTypes.MiniTurretAttack)));
    }

    // Allies are made for the hero's side, on which they look for enemies and for their hero.
    private void ChangeSides()
    {
        if (!IsEnemyPlayerAlly)
            return;

        var senses = new List<AIDetection>();
        Object.GetAllBelow(senses, inactive: true);
        foreach (var sense in senses)
        {
            if (sense.TargetLayer.Has(DrovaneLayerManager.EnemiesLayer))
                sense.TargetLayer = DrovaneLayerManager.PlayerLayerMask;
            else if (sense.TargetLayer.Has(Layers.Index("Player")))
                sense.TargetLayer = DrovaneLayerManager.EnemiesLayerMask;
        }
    }

    private void SetupTempFriendlyPet()
    {
        Controller.EnsureGoodPosition = false;
        Controller.GravityActive(false);
        NameAfterObject();
        if (Maybe.GameData?.PetCharacters.Find(row => Id.Contains(row.Id, StringComparison.Ordinal)) is not { } row)
        {
            S.Log.Error($"No data for Temp Pet Character {Id}");
            return;
        }

        var isHorde = S.PlayerModel.LiveEventsModel.PlayedEventData is { Category: "PetHorde" };
        var own = isHorde ? S.PlayerModel.PetCharactersModel.Get(row.Id) : null;
        var stats = new DrovaneTempPetStatsCalculator(row,
            own?.Stars ?? Math.Min(CagedPetStars.Value, MaxCagedPetStars), own?.Level ?? Math.Min(CagedPetLevel.Value, MaxCagedPetLevel));
        if (!isHorde)
            AddCagedPetBonuses(stats);
        _localStats = stats;
        _minTimeBetweenShots = MinTimeBetweenShots.Value / 1000f;
        UpdateAttackSpeed();
        ProjectileBaseDamage = stats.GetBaseDamage(includeWeapon: true);
    }

    // As strong as the hero and the event make everybody.
    private static void AddCagedPetBonuses(StatsCalculator stats)
    {
        stats.AddStat(new(ModifierTypes.ProjectileAttackDamage,
            CurrentRun?.StatsCalculator?.GetStatPercentage(ModifierTypes.ProjectileAttackDamage) ?? 0, OperationTypes.Percent));
        if (RoomDifficulty.Present() is not { Event: { } e } difficulty)
            return;

        var byRoom = difficulty.GetStage(e.RoomEnemyDamageIncrease, e.RoomEnemyDamageIncrease2, e.RoomEnemyDamageIncrease3,
            e.RoomEnemyDamageIncrease4);
        stats.AddStat(new(ModifierTypes.BaseAttackDamage, difficulty.Pick(e.EnemyDamageIncrease) + byRoom * difficulty.Wave,
            OperationTypes.Percent));
    }

    private void HurtBy(int damage)
    {
        ProjectileBaseDamage = damage;
        if (Get<DamageOnTouch>() is { } touch)
            touch.DamageCaused = damage;
    }
}
