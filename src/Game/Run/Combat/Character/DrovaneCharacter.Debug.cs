using Drovane.Model.Run;

namespace Drovane.Run.Combat;

// For the debug menu.
public partial class DrovaneCharacter
{
    public string GetDebugStats()
    {
        var (stats, dodge) = (StatsCalculator ?? new StatsCalculator(), GetAdditionalDodgeChance(Health?.CurrentHealth ?? 0));
        return $"\nProjectileBaseDamage {ProjectileBaseDamage}\nAttackSpeed {HandleWeapon?.CurrentWeapon?.TimeBetweenUses}"
            + $"\nDodge {StatsCalculator.GetDodgeChance(stats, dodge)}\nBlock {StatsCalculator.GetBlockChance(stats, dodge)}"
            + $"\nCritical {stats.GetCriticalChance(0)}\nBandaid {Perks.BandaidPercentage}";
    }

    public void EnableDebugInfiniteHealth()
    {
        if (Shields is null || CurrentRun is not { } run)
        {
            S.Log.Error("Shield Manager is not initialized properly. Debug invulnerability will not work!");
            return;
        }

        Shields.ForceSetInvulnerable();
        run.IsDebugInfiniteHealth = true;
    }

    public static void DebugStunAllEnemies(float seconds)
    {
        using var enemies = FighterList.OfEnemies();
        foreach (var enemy in enemies)
            if (enemy.IsStandingAmongEnemies)
                enemy.Stun(seconds);
    }

    /// <summary>As far as its perks can.</summary>
    public void DebugForceFreezeAllEnemies()
    {
        using var enemies = FighterList.OfEnemies();
        foreach (var enemy in enemies)
        {
            if (Perks.IsFreezeShotPerk && enemy.IsStandingAmongEnemies)
                enemy._ice?.DebugForceFreezeOnHit(this);
            if (Perks.IsColdbloodedPerk && enemy.Health is { } health)
                health.Damage(health.MaximumHealth / 2 + 10, Object);
        }
    }

    private bool IsStandingAmongEnemies =>
        this.Exists() && Object.ActiveInScene && Object.Layer == DrovaneLayerManager.EnemiesLayer
            && CharacterModel is not { ActiveInScene: false };
}
