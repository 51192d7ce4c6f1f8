using Drovane.Kit;

namespace Drovane.Run.Hazards;

/// <summary>A piece of floor on which the hero can't stop.</summary>
public sealed class SlipperyPatch : Component
{
    private HorizontalMovement? _feet;

    [Authored("How well feet hold on it: 1 as usual.")] public float Grip { get; init; } = 0.08f;

    protected override void OnTouchBegin(Collider other)
    {
        if (IsHero(other))
            _feet = DrovaneLevelManager.Player!.FindAbility<HorizontalMovement>();
    }

    // Each frame, since leaving one patch must not dry the next.
    protected override void OnUpdate(float seconds) => _feet.OrNull()?.Grip = Grip;

    protected override void OnTouchEnd(Collider other)
    {
        if (IsHero(other))
            Release();
    }

    protected override void OnDisabled() => Release();

    private static bool IsHero(Collider other) => other.Object == DrovaneLevelManager.Player?.Object;

    private void Release()
    {
        _feet.OrNull()?.Grip = 1f;
        _feet = null;
    }
}
