using Drovane.Model.Run;
using Drovane.Run.Combat;
using Drovane.Run.Effects;
using Drovane.Run.Hud;
using Drovane.Run.Perks;

namespace Drovane.Run.Arena;

/// <summary>A perk for whichever hero gets there first.</summary>
public sealed class PvpArenaPerkSpawner : PerkSpawner
{
    protected override void OnUpdate(float seconds)
    {
        if (DrovaneLevelManager.Instance is { IsPvpMatchActive: true })
            base.OnUpdate(seconds);
        else if (IsPerkActive)
            HideAll();
    }

    protected override void Colliding(Collider other)
    {
        if (other.Object.Get<DrovaneCharacter>() is { IsHero: true, IsPvpMatchOver: false } collector && CurrentPerkId is { } perkId
            && CanTake(perkId, collector.IsEnemyPlayer))
            CollectPerk(collector, perkId);
    }

    protected override bool CanOffer(string perkId) => CanTake(perkId, isEnemyPlayer: true);

    // Drawn for the player, it may be too much for the opponent; and a level may have brought the last one while it lay there.
    private static bool CanTake(string perkId, bool isEnemyPlayer)
    {
        var run = S.PlayerModel.CoreGameModel!;
        return S.GameData.CanTakePerk(perkId, isEnemyPlayer ? run.EnemyPlayerPerks : run.Perks);
    }

    private void CollectPerk(DrovaneCharacter collector, string perkId)
    {
        HideAll();
        var perks = PerksManager.GetFor(collector);
        perks?.SetOwner(collector);
        if (perks?.AddAndEnablePerk(perkId, AddPerkCommand.PerkSources.ArenaPvP) != true)
            return;

        var bars = new List<PvpArenaLevelProgressionUi>();
        Scenes.FindAll(bars);
        bars.Find(bar => bar.IsEnemyPlayer == collector.IsEnemyPlayer)?.ShowRandomPerkVisuals(perkId, collector);
    }
}
