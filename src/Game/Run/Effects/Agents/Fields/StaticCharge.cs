using Drovane.Run.Combat;
using Drovane.Services;

namespace Drovane.Run.Effects;

/// <summary>Strikes everybody near its fighter with lightning, again and again.</summary>
public sealed class StaticCharge : Component
{
    private const string Bolt = "PlayerBulletVFX_StaticCharge";

    private DrovaneCharacter _owner = null!;
    private float _radius;
    private float _interval;
    private float _nextIn;
    private int _damage;

    public void Initialize(float radius, float interval, int damage) =>
        (_radius, _interval, _nextIn, _damage) = (radius, interval, interval, damage);

    internal static void Strike(DrovaneCharacter owner, DrovaneCharacter foe, int damage)
    {
        RunPools.Spawn(Bolt, owner.Position)?.Get<StretchedEffect>()?.Stretch(owner.Object, foe.Object);
        Audio.PlayAt("PlayerStaticCharge", foe.Position);
        foe.SufferFrom(owner, damage, CoreGameFloatingTextType.DamageZapToEnemy);
        foe.StartDamageOverTime(owner.Perks.GetDamageOverTimeProperties(DamageOverTimeType.Electric), owner);
    }

    protected override void OnCreated() => _owner = Require<DrovaneCharacter>();

    protected override void OnUpdate(float seconds)
    {
        _nextIn -= seconds;
        if (_nextIn > 0f || _owner.Condition.Current == Kit.CharacterCondition.Dead)
            return;

        _nextIn = _interval;
        using var foes = Foes.Near(_owner, Position, _radius);
        foreach (var foe in foes)
            Strike(_owner, foe, _damage);
    }
}
