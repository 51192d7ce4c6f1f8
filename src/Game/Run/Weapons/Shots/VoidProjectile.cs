using Drovane.Run.Effects;

namespace Drovane.Run.Weapons;

/// <summary>Takes another element for every flight.</summary>
public sealed class VoidProjectile : HomingProjectile
{
    private static readonly DamageOverTimeType[] Elements =
        [DamageOverTimeType.Poison, DamageOverTimeType.Fire, DamageOverTimeType.Ice, DamageOverTimeType.Electric];

    private DamageOverTimeType _element;

    public override DamageOverTimeType VoidElement => _element;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _element = Elements[Rng.Range(0, Elements.Length)];
        ShowElement(_element);
    }
}
