using Drovane.Model;
using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Experience for whichever hero of a match touches it first.</summary>
public sealed class ArenaXpItem : Component
{
    private ArenaXp? _spawner;
    private int _xp;

    public void InitAndSpawn(ArenaXp spawner, Vector2 place, int xp)
    {
        _spawner = spawner;
        Position = place;
        _xp = xp;
        Object.Active = true;
    }

    protected override void OnTouchBegin(Collider other)
    {
        if (!Object.Active || DrovaneLevelManager.Instance is not { IsPvpMatchActive: true } || S.PlayerModel.CoreGameModel is not { } run
            || other.GetAbove<DrovaneCharacter>() is not { } hero || !(hero.IsPlayer || hero.IsEnemyPlayer))
            return;

        var (levels, perks) = hero.IsPlayer ? (run.ArenaLevelModel, run.Perks) : (run.EnemyPlayerArenaLevelModel, run.EnemyPlayerPerks);
        levels.AddXp(PlayerModel.ApplyXpPerkBonuses(perks, _xp));
        _spawner?.OnArenaXpItemPickup(this);
        Object.Active = false;
    }
}
