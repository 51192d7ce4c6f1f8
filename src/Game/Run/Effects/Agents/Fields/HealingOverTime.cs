using Drovane.Model.Run;
using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Heals its owner for as long as it stands inside. At scale 1 its radius is 1.</summary>
public sealed class HealingOverTime : Component
{
    private DrovaneCharacter? _owner;
    private int _percentage;
    private float _interval;
    private float _inside;

    public void Initialize(DrovaneCharacter owner, int percentage, float interval)
    {
        _owner = owner;
        _percentage = percentage;
        _interval = interval;
        _inside = 0f;
    }

    protected override void OnUpdate(float seconds)
    {
        if (_owner.OrNull() is not { Health: { CurrentHealth: > 0 } health } owner)
            return;

        _inside = Foes.Reaches(owner, Position, Object.Scale.X) ? _inside + seconds : 0f;
        if (_inside <= _interval)
            return;

        _inside = 0f;
        // A trickle: several clouds at once would make a feast of it.
        owner.Heal(health.MaximumHealth.ApplyPercentage(_percentage), textLevel: 2);
    }
}
