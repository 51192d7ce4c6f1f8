using Drovane.Model.Run;
using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>Heals its fighter bit by bit while its skill runs in a fight.</summary>
public sealed class Regrowth : Component
{
    private DrovaneCharacter _owner = null!;
    private int _percentage;
    private float _interval;
    private float _nextIn;

    public void Initialize(int percentage, float interval) => (_percentage, _interval, _nextIn) = (percentage, interval, interval);

    protected override void OnCreated() => _owner = Require<DrovaneCharacter>();

    protected override void OnUpdate(float seconds)
    {
        var isHealing = _owner.Skills.HasActiveSkills && DrovaneLevelManager.Instance is { IsAllEnemiesKilled: false }
            && Maybe.PlayerModel?.CoreGameModel is not { IsAngelRoom: true };
        if (isHealing && (_nextIn -= seconds) > 0f)
            return;

        _nextIn = _interval;
        if (isHealing && _owner.Health is { } health)
            _owner.Heal(health.MaximumHealth.ApplyPercentage(_percentage));
    }
}
