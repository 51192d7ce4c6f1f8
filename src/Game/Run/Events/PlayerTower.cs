using Drovane.Kit;
using Drovane.Model.Records;
using Drovane.Run.Combat;

namespace Drovane.Run.Events;

/// <summary>A friendly turret that the hero charges by standing beside it. When it falls, the run is over.</summary>
public class PlayerTower : DrovaneCharacter
{
    private const int GameOverMilliseconds = 1000;

    private float _elapsedChargeTime;
    private bool _isPlayerInRange;

    public enum TowerState
    {
        Drained = 0,
        ChargeDisabled = 1,
        Charging = 2,
        ChargingPaused = 3,
        Charged = 4,
        Shooting = 5,
    }

    [Authored("Fires at once, the first time.")] public bool IsChargedOnAwake { get; init; }

    [Authored("Seconds that the hero must stand beside it.")] public float ChargeDuration { get; init; } = 5f;

    [Authored("Seconds that it fires.")] public float AttackDuration { get; init; } = 2f;

    [Authored("Seconds between charged and firing.")] public float DelayBeforeAttack { get; init; }

    [Authored("Seconds until it can be charged again.")] public float CooldownDuration { get; init; } = 5f;

    [Authored("Its shots, in percent of the hero's base damage.")] public int DamagePercent { get; init; } = 100;

    [Authored("Shows the charge.")] public ProgressBar? ChargeProgressBar { get; init; }

    [Authored("No bar while it cools down.")] public bool DisableProgressBarWhileInCooldown { get; init; }

    [Authored("The state of its brain in which it holds its fire.")] public string BrainDisabledLabel { get; init; } = "Disabled";

    [Authored("The state in which it looks for targets.")] public string BrainEnabledLabel { get; init; } = "GetLOS";

    [Authored("Heard as it begins to fire.")] public string TowerActivatedSoundId { get; init; } = "";

    [Authored("Heard as it begins to cool down.")] public string TowerDisabledSoundId { get; init; } = "";

    [Authored("Heard as it begins to charge.")] public string TowerChargingSoundId { get; init; } = "";

    public TowerState CurrentState { get; private set; }

    public void OnPlayerEnterRechargeRange()
    {
        SetPlayerInRange(true);
        if (CurrentState == TowerState.ChargingPaused)
            SetState(TowerState.Charging);
    }

    public void OnPlayerExitRechargeRange()
    {
        SetPlayerInRange(false);
        if (CurrentState == TowerState.Charging)
            SetState(TowerState.ChargingPaused);
    }

    public override void OnDeath()
    {
        base.OnDeath();
        SetBrainEnabled(false);
        HandleWeapon?.ShootStop();
        DrovaneLevelManager.Instance?.ForceGameOver(GameOverMilliseconds, isLevelComplete: true, killAllProjectiles: false);
    }

    private void SetState(TowerState state)
    {
        CurrentState = state;
        Animator?.SetBool("Firing", state == TowerState.Shooting);
        Animator?.SetBool("Cooling", state == TowerState.ChargeDisabled);
    }

    protected override void OnStart()
    {
        base.OnStart();
        ProjectileBaseDamage = (CurrentRun?.BaseDamage ?? 0) * DamagePercent / 100;
        if (Health is { } health && CurrentRun is { } run)
            KeepHealth(health, run.RoomState);
        Health?.UpdateHealthBar(true);
        Brain?.TransitionToState(BrainDisabledLabel);
        if (IsChargedOnAwake)
            SetState(TowerState.Charged);
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (Condition.Current == CharacterCondition.Dead)
            return;

        if (CurrentState == TowerState.Drained && _isPlayerInRange)
        {
            SetState(TowerState.Charging);
            Audio.Play(TowerChargingSoundId);
        }
        if (CurrentState == TowerState.Charging)
            Charge(seconds);
        if (CurrentState == TowerState.Charged)
            Run(Attack());
    }

    // Closing the game mends it as little as it heals the hero.
    private void KeepHealth(Health health, BlackboardModel room)
    {
        var path = Object.Path;
        if (room.CounterExists(path))
            health.CurrentHealth = room.GetCounter(path);
        // At 0 nothing could hurt it any more, and it would stand for ever.
        health.OnHit += () => room.SetCounter(path, Math.Max(health.CurrentHealth, 1));
    }

    private void SetPlayerInRange(bool isInRange)
    {
        _isPlayerInRange = isInRange;
        Animator?.SetBool("Attended", isInRange);
    }

    private void Charge(float seconds)
    {
        _elapsedChargeTime += seconds;
        ChargeProgressBar?.Set(_elapsedChargeTime, 0f, ChargeDuration);
        if (_elapsedChargeTime >= ChargeDuration)
            SetState(TowerState.Charged);
    }

    private IEnumerator<Wait> Attack()
    {
        _elapsedChargeTime = 0f;
        Audio.Play(TowerActivatedSoundId);
        SetState(TowerState.Shooting);
        if (DelayBeforeAttack > 0f)
            yield return Wait.Seconds(DelayBeforeAttack);

        Brain?.TransitionToState(BrainEnabledLabel);
        yield return Wait.Seconds(AttackDuration);

        Brain?.TransitionToState(BrainDisabledLabel);
        ChargeProgressBar?.Set(0f, 0f, 1f);
        if (CooldownDuration > 0f)
        {
            SetState(TowerState.ChargeDisabled);
            Audio.Play(TowerDisabledSoundId);
            ChargeProgressBar?.Object.Active = !DisableProgressBarWhileInCooldown;
            yield return Wait.Seconds(CooldownDuration);
        }
        ChargeProgressBar?.Object.Active = true;
        SetState(TowerState.Drained);
    }
}
