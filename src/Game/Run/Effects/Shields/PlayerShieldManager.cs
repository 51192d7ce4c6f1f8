using Drovane.Data;
using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>
/// All shields of one hero. Each goes up for its own reason; as long as any of them makes invulnerable, the hero is. Only the
/// most important one is seen.
/// </summary>
public sealed partial class PlayerShieldManager : Component
{
    private const float Endless = 86400f;

    private static readonly ConfigValue<int> EmergencyShellCooldown = new("ArenaPvP.EmergencyShell.Cooldown", 2500);

    private readonly List<PlayerShield> _shields = [];
    private DrovaneCharacter? _owner;
    private ShieldRhythm? _stealthCloak;
    private ShieldRhythm? _generator;
    private bool _isPersonalShield;
    private bool _isEmergencyShell;
    private bool _isInvulnerableForNow;
    private double _emergencyShellReadyAt;
    private int _auraKills;
    private int _opponentsAuraNeeds;

    [Authored("After a revival.", Required = true)] public PlayerShield ReviveShield { get; init; } = null!;
    [Authored("After a hit; left out, hits have none.")] public PlayerShield? PostHitShield { get; init; }
    [Authored("Of the active skill.", Required = true)] public PlayerShield SkillShield { get; init; } = null!;
    [Authored("At the start of a room.", Required = true)] public PlayerShield PersonalShield { get; init; } = null!;
    [Authored("Of equipment, after a hit.", Required = true)] public PlayerShield EmergencyShellShield { get; init; } = null!;
    [Authored("Now and then, by a perk.", Required = true)] public PlayerShield StealthCloakShield { get; init; } = null!;
    [Authored("Now and then, by equipment.", Required = true)] public PlayerShield ShieldGeneratorShield { get; init; } = null!;
    [Authored("Takes one hit.", Required = true)] public PlayerShield ShieldAura { get; init; } = null!;
    [Authored("Seen while the hero is in the air.", Required = true)] public SceneObject AerialProtection { get; init; } = null!;

    /// <summary>One of them stands, whatever for.</summary>
    public bool IsShieldActive => _shields.Exists(static shield => shield.IsActive);

    /// <summary>Takes the next hit.</summary>
    public bool IsShieldAuraActive => ShieldAura.IsActive;

    // In a match it rests after each time.
    public bool CanStartEmergencyShellShield => _isEmergencyShell
        && (DrovaneLevelManager.Instance is not { IsPvpMatchActive: true }
        || (!EmergencyShellShield.IsActive && Time.Now >= _emergencyShellReadyAt));

    public void Initialization(DrovaneCharacter owner)
    {
        _owner = owner;
        Object.GetAllBelow(_shields, inactive: true);
        SkillShield.RemainingLifetime = (owner.OwnerRoomToRoomState?.SkillShieldTimeLeft ?? 0) / 1000f;
    }

    /// <summary>Nothing hurts any more, until the next room.</summary>
    public void ForceSetInvulnerable()
    {
        _isInvulnerableForNow = true;
        UpdateShields();
    }

    // The run keeps the player's alone.
    private int KillsNeededForAura
    {
        get => _owner is { IsEnemyPlayer: true } ? _opponentsAuraNeeds : S.PlayerModel.CoreGameModel?.EnemyKillsNeededForShieldAura ?? 0;
        set
        {
            if (_owner is { IsEnemyPlayer: true })
                _opponentsAuraNeeds = value;
            else if (S.PlayerModel.CoreGameModel is { } run)
                run.EnemyKillsNeededForShieldAura = value;
        }
    }

    public void StartReviveShield(float seconds) => Activate(ReviveShield, seconds);

    public void StartPostHitShield(float seconds)
    {
        if (PostHitShield is not null)
            Activate(PostHitShield, seconds);
    }

    /// <summary>A shield that was found in the room counts as one of the hero's own.</summary>
    public void StartPowerUpShield(PlayerShield shield, float seconds)
    {
        if (!_shields.Contains(shield))
            _shields.Add(shield);
        Activate(shield, seconds);
    }

    public void InitPersonalShield() => _isPersonalShield = true;

    public void StartPersonalShield(float seconds)
    {
        if (_isPersonalShield)
            Activate(PersonalShield, seconds);
    }

    public void InitEmergencyShellShield() => _isEmergencyShell = true;

    public void StartEmergencyShellShield(float seconds)
    {
        if (!_isEmergencyShell)
            return;

        Activate(EmergencyShellShield, seconds);
        _emergencyShellReadyAt = Time.Now + seconds + EmergencyShellCooldown.Value / 1000f;
    }

    public void StartAerialProtection() => AerialProtection.Active = true;

    public void EndAerialProtection() => AerialProtection.Active = false;

    /// <param name="killsToRecharge">After a hit it comes back when so many enemies are beaten.</param>
    public void InitShieldAuraShield(int killsToRecharge) => _auraKills = killsToRecharge;

    public void ShieldAuraOnHit()
    {
        if (!ShieldAura.IsActive)
            return;

        KillsNeededForAura = S.PlayerModel.BlackboardModel.GetCounter("KillEnemy") + _auraKills;
        ShieldAura.Deactivate();
    }

    protected override void OnUpdate(float seconds)
    {
        _stealthCloak?.Update();
        _generator?.Update();
        UpdateShieldAura();
        foreach (var shield in _shields)
            if (shield.IsActive && !shield.Age(seconds))
                shield.Deactivate();
        UpdateShields();
    }

    private void UpdateShieldAura()
    {
        if (_auraKills == 0)
            return;

        if (_owner is { Condition.Current: CharacterCondition.Dead })
            ShieldAura.Deactivate();
        else if (!ShieldAura.IsActive && S.PlayerModel.BlackboardModel.GetCounter("KillEnemy") >= KillsNeededForAura)
            ShieldAura.Activate(Endless);
    }

    private void Activate(PlayerShield shield, float seconds)
    {
        if (seconds <= 0f)
            return;

        shield.Activate(seconds);
        UpdateShields();
    }

    private void UpdateShields()
    {
        PlayerShield? seen = null;
        var isInvulnerable = _isInvulnerableForNow;
        foreach (var shield in _shields)
        {
            if (!shield.IsActive)
                continue;

            isInvulnerable |= shield.IsInvulnerable;
            if (seen is null || shield.ShieldType > seen.ShieldType)
                seen = shield;
        }
        foreach (var shield in _shields)
            if (shield.IsActive)
                shield.Show(shield == seen);

        if (_owner?.Health is { } health)
            (health.Invulnerable, health.InvulnerableAfterRevive) = (isInvulnerable, ReviveShield.IsActive);
    }
}
