using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Makes its hero faster for a while.</summary>
public sealed class SpeedUpCharacter : Component
{
    private DrovaneCharacter _hero = null!;
    private float _left;
    private float _restLeft;
    private float _rest;

    public bool IsSpeedUpActive => _left > 0f;

    public void StartSpeedUp(SpeedUpCharacterProperties properties)
    {
        if ((IsSpeedUpActive && !properties.IsContinuous) || _restLeft > 0f || _hero.Health is not { CurrentHealth: >= 1 }
            || properties.Duration <= 0f)
            return;

        (_left, _rest) = (properties.Duration, properties.CoolDown);
        _hero.SetPace(PaceReason.Haste, 1f + properties.Percentage / 10000f);
    }

    protected override void OnCreated() => _hero = Require<DrovaneCharacter>();

    protected override void OnUpdate(float seconds)
    {
        if (!IsSpeedUpActive)
        {
            _restLeft -= seconds;
            return;
        }

        _left -= seconds;
        if (IsSpeedUpActive)
            return;

        _restLeft = _rest;
        _hero.SetPace(PaceReason.Haste, 1f);
    }
}
