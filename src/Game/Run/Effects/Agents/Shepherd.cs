using Drovane.Kit;
using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Pushes enemies sideways, away from a place before its fighter; with a strength below zero it pulls.</summary>
public sealed class Shepherd : Component
{
    private DrovaneCharacter _owner = null!;
    private float _strength;
    private float _falloff;
    private float _offset;

    public void Initialize(float strength, float falloff, float offset) => (_strength, _falloff, _offset) = (strength, falloff, offset);

    protected override void OnCreated() => _owner = Require<DrovaneCharacter>();

    protected override void OnUpdate(float seconds)
    {
        if (_owner.Condition.Current == CharacterCondition.Dead || DrovaneLevelManager.Instance is not { } room)
            return;

        var centre = Position + Vector2.UnitX * (_owner.IsFacingRight ? _offset : -_offset);
        foreach (var enemy in room.Enemies)
        {
            // What is rooted stays where the room wants it.
            if (!Foes.IsCommon(enemy) || enemy.Health is { ImmuneToKnockback: true })
                continue;

            var way = enemy.Position - centre;
            enemy.Controller.AddAdditionalForce(new(_strength / (way.LengthSquared() * _falloff + 1f) * UtilsMath.Unit(way).X, 0f));
        }
    }
}
