using Drovane.Data;
using Drovane.Kit;
using Drovane.Model.Levels;
using Drovane.Model.Run;
using Drovane.Run.Abilities;
using Drovane.Run.Arena;
using Drovane.Run.Perks;

namespace Drovane.Run.Combat;

// The pets that go with the heroes through the whole run.
public partial class DrovaneCharacter
{
    private const float FollowDelay = 0.25f;
    private const float HoundDelay = 1f;
    private const string AnnouncerSound = "PetAnnounceKnightBot";

    // In this match, which may have been taken up after a restart.
    private bool _hasAnnounced;

    private static PerksData? PetMultiShot => S.GameData.PetPerks.Find(row => row.Id == "MultiShot");

    private void SetupCoreFriendlyPet()
    {
        Controller.EnsureGoodPosition = false;
        Controller.GravityActive(false);
        if (CurrentRun is not { } run)
            return;

        EnablePetPerks(ServiceLocator.Get<PetPerksManager>(), run.PetPerks, isNew: !run.IsPetPerksLoaded);
        run.IsPetPerksLoaded = true;
        run.UpdatePetStatsCalculator();
        _minTimeBetweenShots = GetMinTimeBetweenShots(PetMultiShot);
        ProjectileBaseDamage = run.PetBaseDamage;
        UpdatePetDamageWithPlayerPerks();
        UpdateAttackSpeed();
        JoinOwner();
        DropHoundRewards(run);
        if (run.IsArenaPvpMatch)
        {
            _hasAnnounced = run.AnnouncerPerkUsed;
            Announce(run.ArenaLevelModel);
            run.AnnouncerPerkUsed = true;
            AuraMaskRenderer.RegisterCharacter(this);
        }
        else
            AnnounceRun(run);
    }

    private void SetupEnemyPlayerPet()
    {
        if (CurrentRun is not { EnemyPlayerPetStatsCalculator: not null } run || DrovaneLevelManager.EnemyPlayer is null)
        {
            S.Log.Error("EnemyPlayerPet: bot or its pet stats are missing. Disabling the bot's pet.");
            Object.Active = false;
            return;
        }

        Controller.EnsureGoodPosition = false;
        Controller.GravityActive(false);
        var perks = Get<PetPerksManager>() ?? Object.Add<PetPerksManager>();
        EnablePetPerks(perks, run.EnemyPlayerPetPerks, isNew: true);
        run.UpdateEnemyPlayerPetStatsCalculator(perks);
        _minTimeBetweenShots = GetMinTimeBetweenShots(PetMultiShot);
        ProjectileBaseDamage = run.EnemyPlayerPetBaseDamage;
        UpdateAttackSpeed();
        JoinOwner();
        Announce(run.EnemyPlayerArenaLevelModel);
        AuraMaskRenderer.RegisterCharacter(this);
    }

    private void EnablePetPerks(PetPerksManager? perks, List<string> ids, bool isNew)
    {
        perks?.SetOwner(this);
        // What another pet gave, or this one before it changed.
        if (isNew)
            perks?.Reset();
        foreach (var id in ids.ToArray())
            perks?.EnablePerk(id, adding: isNew, showText: false, picking: false);
    }

    // It begins where its hero is, and is not pulled there.
    private void JoinOwner()
    {
        if (Get<FollowTarget>() is not { } follow || PetOwner is not { } owner)
            return;

        follow.Target = owner.Object;
        Position = owner.Position;
        Run(FollowLater(follow));
    }

    private static IEnumerator<Wait> FollowLater(FollowTarget follow)
    {
        follow.Enabled = false;
        yield return Wait.Seconds(FollowDelay);

        follow.Enabled = true;
    }

    // What it sniffed out in the room before.
    private void DropHoundRewards(CoreGameModel run)
    {
        if (run.PetCorePerkModel?.HoundRewards is not { Count: > 0 } found || Get<PetCharacterDropSpecialReward>() is not { } carrier)
            return;

        foreach (var reward in found)
        {
            carrier.AddReward(reward);
            // After a restart in this room it has nothing to drop any more, so the staff carries it.
            run.AddFind(reward, combineSameRewards: false);
        }
        run.PetCorePerkModel.SetHoundRewardsClaimed();
        After(HoundDelay, () =>
        {
            carrier.DropHoundRewards();
            DrovaneLevelManager.Instance?.AdditionalRewardDrops.AddRange(carrier.RewardInstances);
        });
    }

    private void Announce(LevelProgressionModel levels)
    {
        if (!Perks.IsAnnouncerPerk || _hasAnnounced)
            return;

        levels.AddXp(Perks.AnnouncerBonusXp);
        Audio.PlayAt(AnnouncerSound, Position);
    }

    // Once in a run, in its first room.
    private void AnnounceRun(CoreGameModel run)
    {
        if (!Perks.IsAnnouncerPerk || run.AnnouncerPerkUsed || run.CurrentRoomNumber > 0)
            return;

        run.AnnouncerPerkUsed = true;
        S.PlayerModel.AddItem("CoreXp", Perks.AnnouncerBonusXp, -1, action: "knight_bot_announcer_xp",
            actionDetail: $"{Perks.AnnouncerBonusXp}");
        Audio.PlayAt(AnnouncerSound, Position);
    }
}
