using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>As it appears, it stops every enemy of the room but the bosses.</summary>
public sealed class EffectOnEnable : Component
{
    public enum EffectType
    {
        StunAll = 0,
        PetrifyAll = 1,
    }

    [Authored("How.")] public EffectType Effect { get; init; }

    [Authored("For how long.")] public float Seconds { get; init; } = 2f;

    protected override void OnEnabled()
    {
        using var enemies = FighterList.OfEnemies();
        foreach (var enemy in enemies)
        {
            if (!Foes.IsCommon(enemy))
                continue;

            if (Effect == EffectType.StunAll)
                enemy.Stun(Seconds);
            else
                enemy.Petrify(Seconds);
        }
    }
}
