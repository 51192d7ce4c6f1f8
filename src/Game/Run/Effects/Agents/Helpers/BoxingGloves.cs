using Drovane.Run.Combat;
using static Drovane.Model.Run.StatModifier;

namespace Drovane.Run.Effects;

/// <summary>Punches the nearest enemy in reach, who is stunned a moment later.</summary>
public sealed class BoxingGloves : Component
{
    private const string Glove = "VFX_BoxingGlove";

    private DrovaneCharacter _owner = null!;
    private Config _config;
    private DrovaneCharacter? _punched;
    private float _stunIn;
    private float _nextIn;

    /// <summary>Seconds, but for the reach.</summary>
    public readonly record struct Config(float Tick, float Reach, float MobCooldown, float BossCooldown, float Delay);

    public void Initialize(Config config)
    {
        (_config, _nextIn) = (config, config.Tick);
        RunPools.Prepare(Glove, 2);
    }

    protected override void OnCreated() => _owner = Require<DrovaneCharacter>();

    protected override void OnUpdate(float seconds)
    {
        if (_punched is not null && (_stunIn -= seconds) <= 0f)
            Land();
        _nextIn -= seconds;
        if (_nextIn > 0f || _owner.Health is not { CurrentHealth: > 0 })
            return;

        _nextIn = _config.Tick;
        if (FindTarget() is { } target)
            Punch(target);
    }

    private DrovaneCharacter? FindTarget()
    {
        DrovaneCharacter? nearest = null;
        var least = float.PositiveInfinity;
        using var foes = Foes.Near(_owner, Position, _config.Reach);
        foreach (var foe in foes)
            if (!foe.IsStunned && Vector2.DistanceSquared(foe.Position, Position) is var distance && distance < least)
                (nearest, least) = (foe, distance);
        return nearest;
    }

    private void Punch(DrovaneCharacter target)
    {
        _punched = target;
        _stunIn = _config.Delay;
        _nextIn = target.IsBoss ? _config.BossCooldown : _config.MobCooldown;
        RunPools.Spawn(Glove, target.Position)?.Get<PunchingGlove>()?.Swing(target.Position.X > Position.X ? 1f : -1f, _config.Delay);
        Audio.Play("StunningPunch");
    }

    private void Land()
    {
        if (_punched.OrNull() is { IsStunned: false, Health.CurrentHealth: > 0 } target)
            target.Stun((_owner.StatsCalculator?.GetStat(ModifierTypes.BoxingGlovesStun) ?? 0) / 1000f);
        _punched = null;
    }
}
