namespace Drovane.Run.Effects;

/// <summary>Lightning, for as long as its fighter's skill runs.</summary>
public sealed class Thunderstorm : SkillAura
{
    private float _radius;
    private float _interval;
    private int _damage;

    public void Initialize(float radius, float interval, int damage) => (_radius, _interval, _damage) = (radius, interval, damage);

    protected override void Activate(bool isFresh) => NextIn = _interval;

    protected override void Tick()
    {
        NextIn = _interval;
        if (IsSkillActive && PickFoe(_radius) is { } foe)
            StaticCharge.Strike(Owner, foe, _damage);
    }
}
