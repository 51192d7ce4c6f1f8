using Drovane.Kit;
using Drovane.Model.Run;
using Drovane.Services;

namespace Drovane.Run.Combat;

// A curse that gathers the damage its victim takes, and deals a part of it again at its end.
public partial class DrovaneCharacter
{
    private const string RuinMarkPool = "VFX_RuinActive";

    private DrovaneCharacter? _ruinCurser;
    private SceneObject? _ruinEffect;
    private int _activeRuins;
    private int _damageUnderRuin;
    private int _ruinDamageModifier;
    private float _ruinLeft;
    private float _ruinCooldown;
    private float _ruinCooldownLeft;

    public bool IsAffectedByRuin { get; private set; }

    public void StartRuinCurse(DrovaneCharacter curser, float seconds, int damagePercent, float cooldown)
    {
        Audio.PlayAt("PlayerPerkRuinStart", Position);
        (IsAffectedByRuin, _ruinCurser, _ruinLeft, _damageUnderRuin) = (true, curser, seconds, 0);
        (_ruinDamageModifier, _ruinCooldown) = (damagePercent, cooldown);
        _ruinEffect = RunPools.Spawn(RuinMarkPool, Position);
        _ruinEffect?.Get<FollowTarget>()?.GoWith(Object);
    }

    public void EndRuinCurse()
    {
        if (!IsAffectedByRuin)
            return;

        IsAffectedByRuin = false;
        _damageUnderRuin = 0;
        if ((_ruinCurser.OrNull() ?? DrovaneLevelManager.Player) is { } curser)
            curser._activeRuins = Math.Max(0, curser._activeRuins - 1);
        if (_ruinEffect.Exists())
            _ruinEffect.Active = false;
        (_ruinCurser, _ruinEffect) = (null, null);
    }

    private void UpdateRuin(float seconds)
    {
        if (!IsAffectedByRuin)
        {
            _ruinCooldownLeft -= seconds;
            return;
        }

        if ((_ruinLeft -= seconds) >= 0f)
            return;

        var gathered = _damageUnderRuin;
        EndRuinCurse();
        _ruinCooldownLeft = _ruinCooldown;
        if (gathered > 0)
            SufferRuin(ApplyPvpResilienceModifier(gathered.ApplyPercentage(_ruinDamageModifier)));
    }

    private void SufferRuin(int damage)
    {
        RunPools.Spawn("VFX_RuinDamage", Position);
        Audio.PlayAt("PlayerPerkRuinEnd", Position);
        if (IsPlayer)
            ShowCoreGameTextMsg(CoreGameFloatingTextType.DamageNormalToPlayer, $"-{damage}", Position, Object);
        else
            ShowCoreGameDamageText(CoreGameFloatingTextType.DamageNormalToEnemy, damage, Position, Object);
        Health?.Damage(damage, null);
    }
}
