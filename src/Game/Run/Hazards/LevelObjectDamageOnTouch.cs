using Drovane.Data;
using Drovane.Run.Combat;

namespace Drovane.Run.Hazards;

/// <summary>A trap that costs a share of its victim's health. How much, the table of hazards says.</summary>
public sealed class LevelObjectDamageOnTouch : DrovaneDamageOnTouch
{
    private LevelObjectInstigator? _instigator;

    [Authored("Its row in the table.", Required = true)] public string LevelObjectId { get; init; } = "";

    [Authored("Share of the victim's maximum health, in hundredths of a percent, where it has no row.")] public int DamageModifier { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (S.GameDataLoader?.GameData is not { } data)
            return;

        if (data.LevelObjects.Find(row => row.Id == LevelObjectId) is { } found)
        {
            _instigator = GetBelow<LevelObjectInstigator>();
            DamageModifier = GetDamage(found);
        }
        else
            S.Log.Error("No Level Object Data found for level object id: " + LevelObjectId);
    }

    /// <summary>Hurts fighters only, and each once as it comes in.</summary>
    protected override bool IsCharacterHitOnEnter(Health? health) => IsCharacterHealth(health);

    protected override void ApplyDamageToDamageable(Health health)
    {
        DamageCaused = (int)((long)DamageModifier * health.MaximumHealth / 10000);
        if (_instigator is not null)
            _instigator.Damage = DamageCaused;
        base.ApplyDamageToDamageable(health);
    }

    // Where a mode says nothing, the usual damage counts.
    private static int GetDamage(LevelObjectData row)
    {
        var player = S.PlayerModel;
        if (player.IsTowerModePlayed && row.TowerDamage > 0)
            return row.TowerDamage;
        if (player.CoreGameModel is { IsTrialPlayed: true } && row.TrialDamage > 0)
            return row.TrialDamage;
        if (player.IsElementalTower && row.ElementalTowerDamage > 0)
            return row.ElementalTowerDamage;

        return player.LiveEventsModel.PlayedLiveEventModel is not null && row.LiveEventDamage > 0 ? row.LiveEventDamage : row.Damage;
    }
}
