using Drovane.Model.Levels;
using Drovane.Run.Combat;
using static Drovane.Model.Run.AddPerkCommand;

namespace Drovane.Run.Hud;

/// <summary>The experience bar of one side of an arena match. Nobody chooses there: each level brings a perk by chance.</summary>
public sealed class PvpArenaLevelProgressionUi : CoreLevelProgressionUi
{
    [Authored("The other side's bar.")] public bool IsEnemyPlayer { get; init; }

    protected override LevelProgressionModel? GetLevelModel() =>
        IsEnemyPlayer ? CurrentRun?.EnemyPlayerArenaLevelModel : CurrentRun?.ArenaLevelModel;

    protected override DrovaneCharacter? GetOwnerCharacter() =>
        IsEnemyPlayer ? DrovaneLevelManager.EnemyPlayer : DrovaneLevelManager.Player;

    protected override List<string> GetOwnedPerks() => (IsEnemyPlayer ? CurrentRun?.EnemyPlayerPerks : CurrentRun?.Perks) ?? [];

    protected override void OnUpdate(float seconds)
    {
        if (DrovaneLevelManager.Instance is not { IsPvpMatchActive: true } || GetLevelModel() is not { } model
            || GetOwnerCharacter() is not { Health.CurrentHealth: >= 1 } owner || !FollowXp())
            return;

        if (model.CanCollect)
        {
            model.CanCollectRewardForLevels.RemoveAt(0);
            owner.OnLevelUp();
            GetRandomPerk(PerkSources.ArenaPvP);
            return;
        }

        if (UseEnlightenment(owner))
        {
            GetRandomPerk(PerkSources.Enlightement);
            GetRandomPerk(PerkSources.Enlightement);
        }
        CatchUp(model);
    }

    // Each side remembers for itself what it has used.
    private bool UseEnlightenment(DrovaneCharacter owner)
    {
        var run = CurrentRun!;
        if (owner.Perks.IsEnlightenedPerk && !(IsEnemyPlayer ? run.EnemyPlayerEnlightenedPerkUsed : run.EnlightenedPerkUsed))
        {
            if (IsEnemyPlayer)
                run.EnemyPlayerEnlightenedPerkUsed = true;
            else
                run.EnlightenedPerkUsed = true;
            return true;
        }

        if (!owner.Perks.IsSuperEnlightenedPerk
            || !(IsEnemyPlayer ? run.EnemyPlayerSuperEnlightenedPerkEnabled : run.SuperEnlightenedPerkEnabled))
            return false;

        if (IsEnemyPlayer)
            run.EnemyPlayerSuperEnlightenedPerkEnabled = false;
        else
            run.SuperEnlightenedPerkEnabled = false;
        return true;
    }
}
