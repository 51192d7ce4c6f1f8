using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Pushes enemies sideways, away from a place before its fighter; with a strength below zero it pulls.</summary>
public sealed class Shepherd : Component
{
    private const string Dust = "SweptDust";
    private const float DustInterval = 0.25f;
    private const float DustyPush = 1f;

    private DrovaneCharacter _owner = null!;
    private float _strength;
    private float _falloff;
    private float _offset;
    private float _dustIn;

    public void Initialize(float strength, float falloff, float offset)
    {
        _strength = strength;
        _falloff = falloff;
        _offset = offset;
        RunPools.Prepare(Dust, 4);
    }

    protected override void OnCreated() => _owner = Require<DrovaneCharacter>();

    protected override void OnUpdate(float seconds)
    {
        if (_owner.Condition.Current == CharacterCondition.Dead || DrovaneLevelManager.Instance is not { } room)
            return;

        _dustIn -= seconds;
        var isDusty = _dustIn <= 0f;
        if (isDusty)
            _dustIn = DustInterval;
        var centre = Position + Vector2.UnitX * (_owner.IsFacingRight ? _offset : -_offset);
        foreach (var enemy in room.Enemies)
        {
            // What is rooted stays where the room wants it.
            if (!Foes.IsCommon(enemy) || enemy.Health is { ImmuneToKnockback: true })
                continue;

            var way = enemy.Position - centre;
            var push = _strength / (way.LengthSquared() * _falloff + 1f) * UtilsMath.Unit(way).X;
            enemy.Controller.AddAdditionalForce(new(push, 0f));
            if (isDusty && MathF.Abs(push) > DustyPush && enemy.Controller.State.IsGrounded)
                RunPools.Spawn(Dust, new(enemy.Controller.Bounds.Nearest(centre).X, enemy.Controller.Bounds.Bottom));
        }
    }
}
