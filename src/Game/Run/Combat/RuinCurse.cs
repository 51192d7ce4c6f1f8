using Drovane.Kit;
using Drovane.Model.Run;
using Drovane.Services;

namespace Drovane.Run.Combat;

/// <summary>A curse that gathers the damage its victim takes, and deals a part of it again at its end.</summary>
internal sealed class RuinCurse(DrovaneCharacter victim)
{
    private const string MarkPool = "VFX_RuinActive";

    private DrovaneCharacter? _curser;
    private SceneObject? _mark;
    private int _gathered;
    private int _damagePercent;
    private float _secondsLeft;
    private float _restSeconds;
    private float _restSecondsLeft;

    public bool IsActive { get; private set; }

    /// <summary>Once it has ended, its victim is safe for a while.</summary>
    public bool CanStart => !IsActive && _restSecondsLeft <= 0f;

    /// <summary>How many others suffer one of the victim's own.</summary>
    public int Cast { get; set; }

    public void Start(DrovaneCharacter curser, float seconds, int damagePercent, float cooldown)
    {
        Audio.PlayAt("PlayerPerkRuinStart", victim.Position);
        IsActive = true;
        _curser = curser;
        _gathered = 0;
        _secondsLeft = seconds;
        _damagePercent = damagePercent;
        _restSeconds = cooldown;
        _mark = RunPools.Spawn(MarkPool, victim.Position);
        _mark?.Get<FollowTarget>()?.GoWith(victim.Object);
    }

    public void End()
    {
        if (!IsActive)
            return;

        IsActive = false;
        if ((_curser.OrNull() ?? DrovaneLevelManager.Player) is { } curser)
            curser.Ruin.Cast = Math.Max(0, curser.Ruin.Cast - 1);
        if (_mark.Exists())
            _mark.Active = false;
        _curser = null;
        _mark = null;
    }

    public void Gather(int damage)
    {
        if (IsActive)
            _gathered += damage;
    }

    public void Update(float seconds)
    {
        if (!IsActive)
        {
            _restSecondsLeft -= seconds;
            return;
        }

        if ((_secondsLeft -= seconds) >= 0f)
            return;

        End();
        _restSecondsLeft = _restSeconds;
        if (_gathered > 0)
            Strike(DrovaneCharacter.ApplyPvpResilienceModifier(_gathered.ApplyPercentage(_damagePercent)));
    }

    private void Strike(int damage)
    {
        RunPools.Spawn("VFX_RuinDamage", victim.Position);
        Audio.PlayAt("PlayerPerkRuinEnd", victim.Position);
        if (victim.IsPlayer)
            DrovaneCharacter.ShowCoreGameTextMsg(
                CoreGameFloatingTextType.DamageNormalToPlayer, $"-{damage}", victim.Position, victim.Object);
        else
            victim.ShowCoreGameDamageText(CoreGameFloatingTextType.DamageNormalToEnemy, damage, victim.Position, victim.Object);
        victim.Health?.Damage(damage, null);
    }
}
