using Drovane.Run.Combat;
using Drovane.Services;

namespace Drovane.Run.Effects;

/// <summary>Breathes fire from its owner's gun as soon as somebody is close enough.</summary>
public sealed class Flamethrower : Component
{
    private DrovaneCharacter _owner = null!;
    private float _height;
    private float _range;
    private float _interval;
    private float _nextIn;
    private int _damage;

    [Authored("The flame, along its right axis.", Required = true)] public Particles Flame { get; init; } = null!;

    [Authored("Sounds with each breath.")] public string Sfx { get; init; } = "";

    public void Initialize(DrovaneCharacter owner, float height, float range, int damage, float interval)
    {
        _owner = owner;
        _height = height;
        _range = range;
        _damage = damage;
        _interval = interval;
    }

    protected override void OnLateUpdate(float seconds)
    {
        if (_owner.HandleWeapon?.CurrentWeapon is not { } weapon)
            return;

        var ahead = weapon.Flipped ? -weapon.Object.Right : weapon.Object.Right;
        Position = _owner.ProjectileSpawnPosition;
        Rotation = MathF.Atan2(ahead.Y, ahead.X) * (180f / MathF.PI);
        _nextIn -= seconds;
        if (_nextIn > 0f)
            return;

        _nextIn = _interval;
        Show(Breathe(ahead));
    }

    private bool Breathe(Vector2 ahead)
    {
        var isAnybodyThere = false;
        using var foes = Foes.Near(_owner, Position, _range);
        foreach (var foe in foes)
        {
            var way = foe.Controller.Bounds.Nearest(Position) - Position;
            var across = MathF.Abs(way.X * ahead.Y - way.Y * ahead.X);
            if (Vector2.Dot(way, ahead) < 0f || across > _height / 2f)
                continue;

            isAnybodyThere = true;
            foe.SufferFrom(_owner, _damage, CoreGameFloatingTextType.DamageFireToEnemy);
            foe.StartDamageOverTime(_owner.Perks.GetDamageOverTimeProperties(DamageOverTimeType.Fire), _owner);
        }
        return isAnybodyThere;
    }

    private void Show(bool isBreathing)
    {
        if (isBreathing)
            Audio.PlayAt(Sfx, Position);
        if (isBreathing == Flame.IsEmitting)
            return;

        if (isBreathing)
            Flame.Play();
        else
            Flame.Stop();
    }
}
