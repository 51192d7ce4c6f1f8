using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>How near its fighter is to being stone: never nearer than its health allows.</summary>
public sealed class PetrifyPerkCharger : Component
{
    private DrovaneCharacter _fighter = null!;
    private DrovaneCharacter? _owner;
    private float _duration;
    private float _delay;
    private double _lastGain;
    private bool _wasHit;

    /// <summary>Health points.</summary>
    public int CurrentCharge { get; private set; }

    public void Init(DrovaneCharacter owner, float petrifySeconds, float delay) =>
        (_owner, _duration, _delay) = (owner, petrifySeconds, delay);

    /// <summary>More, or less once nothing has been added for a while.</summary>
    public void UpdateChargePoints(int points)
    {
        if (points > 0)
            _lastGain = Time.Now;
        else if (CurrentCharge == 0 || Time.Now < _lastGain + _delay)
            return;

        if (_fighter.Health is not { CurrentHealth: > 0 } health || _fighter.IsPetrified)
            return;

        CurrentCharge = Math.Clamp(CurrentCharge + points, 0, health.CurrentHealth);
        if (CurrentCharge >= health.CurrentHealth)
            _fighter.Petrify(_duration);
        Show();
    }

    public void ResetChargePoints()
    {
        CurrentCharge = 0;
        Show();
    }

    protected override void OnCreated() => _fighter = Require<DrovaneCharacter>();

    protected override void OnEnabled()
    {
        if (_fighter.Health is not { } health)
            return;

        health.OnHit += OnHit;
        health.OnRevive += ResetChargePoints;
    }

    protected override void OnDisabled()
    {
        if (_fighter.Health is not { } health)
            return;

        health.OnHit -= OnHit;
        health.OnRevive -= ResetChargePoints;
    }

    // Only when all of the hit is settled.
    protected override void OnLateUpdate(float seconds)
    {
        if (!_wasHit)
            return;

        _wasHit = false;
        if (_fighter.Health is not { } health || health.CurrentHealth >= CurrentCharge)
            return;

        CurrentCharge = Math.Max(health.CurrentHealth, 0);
        Show();
    }

    private void OnHit() => _wasHit = true;

    private void Show()
    {
        if (_owner.OrNull() is { IsPetrifyHero: true, Perks.Petrify: { } petrify })
            _fighter.Health?.UpdatePetrifyChargeInnerBar(CurrentCharge, petrify.HealthBarColor);
    }
}
