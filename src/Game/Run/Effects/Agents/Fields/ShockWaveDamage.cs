using Drovane.Run.Combat;

namespace Drovane.Run.Effects;

/// <summary>A ring that grows, and hits everybody once as it reaches them. At scale 1 its radius is 1.</summary>
public sealed class ShockWaveDamage : Component
{
    private readonly List<DrovaneCharacter> _hit = [];
    private DrovaneCharacter? _owner;
    private float _radius;
    private float _seconds;
    private float _age;
    private int _damage;

    public void StartWave(DrovaneCharacter owner, float radius, int damage, float seconds)
    {
        _owner = owner;
        _radius = radius;
        _damage = damage;
        _seconds = MathF.Max(seconds, 0.0001f);
        _age = 0f;
        _hit.Clear();
        Sides.Colour(Object, owner);
    }

    protected override void OnUpdate(float seconds)
    {
        if (_age >= _seconds || !_owner.Exists())
        {
            Object.Active = false;
            return;
        }

        _age += seconds;
        var radius = _radius * MathF.Min(_age / _seconds, 1f);
        Object.LocalScale = new(radius);
        using var foes = Foes.Near(_owner, Position, radius);
        foreach (var foe in foes)
        {
            if (foe.Health!.TemporaryInvulnerable || _hit.Contains(foe))
                continue;

            _hit.Add(foe);
            foe.SufferFrom(_owner, _damage);
        }
    }
}
