using Drovane.Kit;

namespace Drovane.Run.Rooms;

/// <summary>Sounds for as long as its body slides over the ground.</summary>
public sealed class SoundWhenMoving : Component
{
    private Body _body = null!;
    private Collider _collider = null!;
    private Voice? _voice;

    [Authored("The sound.", Required = true)] public string SoundName { get; init; } = "";

    [Authored("Slower than this it is silent.")] public float SpeedThreshold { get; init; } = 0.5f;

    [Authored("Only while the hero pushes it.")] public bool RequirePlayerTouch { get; init; }

    private bool IsPushed => DrovaneLevelManager.Player?.Controller is { } hero
        && (hero.SideCollider(Side.Left) == _collider || hero.SideCollider(Side.Right) == _collider);

    protected override void OnCreated() => (_body, _collider) = (Require<Body>(), Require<Collider>());

    protected override void OnUpdate(float seconds)
    {
        if (seconds > 0f && _body.IsResting && _body.Velocity.Length() > SpeedThreshold && (!RequirePlayerTouch || IsPushed))
            _voice ??= Audio.Loop(SoundName);
        else
            Hush();
    }

    protected override void OnDisabled() => Hush();

    private void Hush()
    {
        _voice?.Stop(fade: 0.05f);
        _voice = null;
    }
}
