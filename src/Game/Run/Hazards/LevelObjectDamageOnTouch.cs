using Drovane.Data;
using Drovane.Run.Combat;

namespace Drovane.Run.Hazards;

/// <summary>
/// The touch of a thing of the room. It takes a share of its victim's full health, so it hurts the strong and the weak alike.
/// </summary>
public sealed class LevelObjectDamageOnTouch : DrovaneDamageOnTouch
{
    private const double Whole = 10000d;

    private LevelObjectInstigator? _instigator;
    private int _damageModifier;

    [Authored("The row that says how much it hurts.", Required = true)] public string LevelObjectId { get; init; } = "";

    [Authored("Share of full health, in hundredths of a percent, where there is no such row.")] public int DamageModifier { get; init; }

    /// <summary>So many times as much.</summary>
    public float Times { get; set; } = 1f;

    protected override void OnCreated()
    {
        base.OnCreated();
        _damageModifier = DamageModifier;
        if (Maybe.GameData?.LevelObjects.Find(row => row.Id == LevelObjectId) is not { } row)
        {
            S.Log.Error("No Level Object Data found for level object id: " + LevelObjectId);
            return;
        }

        _instigator = GetBelow<LevelObjectInstigator>(inactive: true);
        _damageModifier = ForMode(row);
    }

    protected override bool IsCharacterHitOnEnter(Health? health) => IsCharacterHealth(health);

    protected override void ApplyDamageToDamageable(Health health)
    {
        DamageCaused = (int)((double)Times * _damageModifier * health.MaximumHealth / Whole);
        if (_instigator is not null)
            _instigator.Damage = DamageCaused;
        base.ApplyDamageToDamageable(health);
    }

    private static int ForMode(LevelObjectData row)
    {
        if (Maybe.PlayerModel is not { } player)
            return row.Damage;
        if (player.IsTowerModePlayed && row.TowerDamage > 0)
            return row.TowerDamage;
        if (player.CoreGameModel is { IsTrialPlayed: true } && row.TrialDamage > 0)
            return row.TrialDamage;
        if (player.IsElementalTower && row.ElementalTowerDamage > 0)
            return row.ElementalTowerDamage;
        return player.LiveEventsModel.PlayedEventData is not null && row.LiveEventDamage > 0 ? row.LiveEventDamage : row.Damage;
    }
}
