using Drovane.Kit;
using Drovane.Run.Effects;

namespace Drovane.Run.Combat;

// Per-frame timers.
public partial class DrovaneCharacter
{
    private readonly List<(DrovaneCharacter Victim, int Damage, float Left)> _delayed = [];
    private double _idleSince;
    private float _hideAfter;

    /// <summary>Hurts it after that much game time, as long as this fighter is there.</summary>
    public void DamageDelayed(DrovaneCharacter victim, int damage, float seconds) => _delayed.Add((victim, damage, seconds));

    protected override void EveryFrame()
    {
        base.EveryFrame();
        var seconds = Time.Delta;
        if (IsMovingAbout())
            _idleSince = Time.Now;
        if (IsPlayer)
            UpdateFeet(seconds);
        if (HasRunPerks)
            UpdatePerks(seconds);
        if (_hideAfter > 0f && (_hideAfter -= seconds) <= 0f)
        {
            Object.Active = false;
            return;
        }

        UpdateDelayed(seconds);
        UpdateStun(seconds);
        UpdatePetrify(seconds);
        Ruin.Update(seconds);
        UpdateLooks(seconds);
        CheckCrushed();
        RememberHealth();
        Decoys.HoldTarget();
    }

    private bool IsMovingAbout() =>
        Controller.State.IsJumping || _movement is { NormalizedSpeed: > 0f } || _lookDown is { IsLookingDown: true };

    // By index and up to the present end, since a hit may add others.
    private void UpdateDelayed(float seconds)
    {
        for (int i = 0, count = _delayed.Count; i < count; i++)
        {
            var (victim, damage, left) = _delayed[i];
            if (left > 0f)
            {
                _delayed[i] = (victim, damage, left - seconds);
                continue;
            }

            _delayed.RemoveAt(i--);
            count--;
            if (victim is { IsAlive: true, Object.ActiveInScene: true })
                victim.SufferFrom(damage);
        }
    }

    private void CheckCrushed()
    {
        if (!Controller.State.IsCrushed || Condition.Current == CharacterCondition.Dead || Health is null)
            return;

        CrushedVfx?.Copy(at: Position);
        Audio.Play(CrushedSfx);
        if (!IsPlayer)
            Health.Kill();
        else if (!Health.InvulnerableAfterRevive)
            KillHero();
    }

    private void KillHero()
    {
        if (LevelManager.Instance is { } room)
            room.KillPlayer(this);
        else
            Health?.Kill();
    }

    /// <summary>
    /// With this health it enters the next room, and comes back after a restart. Done in each frame, and by whatever changes the health
    /// when there may be no next one: a screen that stops the room, or its end.
    /// </summary>
    public void RememberHealth()
    {
        if (!IsHero || Condition.Current == CharacterCondition.Dead || Health is null || CurrentRun is not { } run)
            return;

        if (this == DrovaneLevelManager.Player)
        {
            (run.RoomToRoomState.Health, run.RoomToRoomState.OverHealth) = (Health.CurrentHealth, Health.CurrentOverHealth);
            run.RoomToRoomState.CryoShields = Perks.CountDrones<CryoShieldDrone>();
        }
        else if (IsEnemyPlayer && run.IsEnemyPlayerSpawned && this == DrovaneLevelManager.EnemyPlayer)
            (run.EnemyPlayerRoomToRoomState.Health, run.EnemyPlayerRoomToRoomState.OverHealth) = (Health.CurrentHealth,
                Health.CurrentOverHealth);
    }
}
